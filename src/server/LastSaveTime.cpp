#include "server/LastSaveTime.h"

#include <optional>

#include "engine/base/Run.h"
#include "engine/device/Preferences.h"
#include "game/base/ServerTime.h"
#include "storage/DBHelper.h"

namespace {

struct TimeOfThisRun {
  std::optional<int> time;  // counts even if a full disk didn't keep it
};

// The preference only tells others.
void Set(int time) {
  Run::Get<TimeOfThisRun>().time = time;
  DBHelper::SetSaveTime(time);
  Preferences::Get().SetInt("LastSaveTime", time);
}

}  // namespace

int LastSaveTime() {
  auto& known = Run::Get<TimeOfThisRun>().time;
  return known ? *known : DBHelper::SaveTime();
}

void SetLastSaveTime(int time) {
  if (CantBeSaveTime(time)) return;
  if (time > LastSaveTime() || CantBeSaveTime(LastSaveTime())) Set(time);
}

void ForgetLastSaveTime() { Set(0); }

bool CantBeSaveTime(int time) {
  constexpr int kDay = 86400;
  return time > int64_t(Utility::GetUnixTime()) + kDay;
}
