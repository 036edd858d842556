#include "game/days/WheelOfFortuneHelper.h"

#include <algorithm>

#include "game/base/ServerTime.h"
#include "game/days/WheelOfFortuneStorage.h"
#include "game/days/WheelOfFortuneUserStorage.h"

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
