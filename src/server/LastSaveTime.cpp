#include "server/LastSaveTime.h"

#include "engine/base/Run.h"
#include "engine/device/Preferences.h"

static constexpr const char* kPreference = "LastSaveTime";

int LastSaveTime() { return Run::Get<Preferences>().GetInt(kPreference); }

void SetLastSaveTime(int time) {
  if (time > LastSaveTime()) Run::Get<Preferences>().SetInt(kPreference, time);
}

void ForgetLastSaveTime() { Run::Get<Preferences>().SetInt(kPreference, 0); }
