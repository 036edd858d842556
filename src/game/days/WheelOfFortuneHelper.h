#pragma once

struct WheelOfFortuneUserData;

namespace WheelOfFortuneHelper {

// Seconds until the next spin, and whether that is the free one of the next day.
int GetCoolDownTime(const WheelOfFortuneUserData& userData, bool& isFree);

}  // namespace WheelOfFortuneHelper
