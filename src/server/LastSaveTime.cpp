#include "server/LastSaveTime.h"

#include "engine/base/Run.h"
#include "engine/device/Preferences.h"
#include "storage/DBHelper.h"

// The preference only tells others.
static void Set(int time) {
  DBHelper::SetSaveTime(time);
  Preferences::Get().SetInt("LastSaveTime", time);
}

int LastSaveTime() { return DBHelper::SaveTime(); }

void SetLastSaveTime(int time) {
  if (time > LastSaveTime()) Set(time);
}

void ForgetLastSaveTime() { Set(0); }
