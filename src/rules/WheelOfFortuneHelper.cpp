#include "rules/WheelOfFortuneHelper.h"

#include <algorithm>

#include "data/base/ServerTime.h"
#include "data/player/WheelOfFortuneUserStorage.h"
#include "data/tables/WheelOfFortuneStorage.h"

int WheelOfFortuneHelper::GetCoolDownTime(const WheelOfFortuneUserData& userData, bool& isFree) {
  auto& wheel = WheelOfFortuneStorage::Get();
  int now = Utility::GetUnixTime();
  int untilTomorrow = Utility::GetDailyUpdateTime(now);
  isFree = userData.countAvailable == wheel.GetMaxAdWatchCount();
  if (isFree) return untilTomorrow;
  int untilNext = userData.lastRotationTime + wheel.GetCoolDownTime() - now;
  isFree = untilNext >= untilTomorrow;
  return std::min(untilNext, untilTomorrow);
}
