#include "server/LastSaveTime.h"

#include "engine/base/Run.h"
#include "engine/device/Preferences.h"

static constexpr const char* kPreference = "LastSaveTime";

int LastSaveTime() { return Preferences::Get().GetInt(kPreference); }

void SetLastSaveTime(int time) {
  if (time > LastSaveTime()) Preferences::Get().SetInt(kPreference, time);
}

void ForgetLastSaveTime() { Preferences::Get().SetInt(kPreference, 0); }
