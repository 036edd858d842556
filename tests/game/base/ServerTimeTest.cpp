#include <doctest/doctest.h>

#include "engine/base/Run.h"
#include "engine/base/Time.h"
#include "game/base/ServerTime.h"

TEST_CASE("the game counts by the server's clock once it is known") {
  Run run;
  constexpr int kMidnight = 86400 * 20000;
  Time::DriveByHand(kMidnight - 1, 19800);  // five and a half hours east
  int told = 0;
  auto subscription = Utility::OnTimeDiffServerSet().Subscribe([&] { ++told; });
  CHECK(Utility::GetUnixTime() == kMidnight - 1);
  CHECK(Utility::GetDailyUpdateTime(kMidnight - 1) == 1);
  CHECK(Utility::GetStartOfNextDay() == kMidnight);

  Utility::SetTimeDiffServer(3600);
  CHECK(told == 1);
  CHECK(Utility::GetUnixTime() == kMidnight + 3599);
  CHECK(Utility::GetClientUnixTime() == kMidnight - 1);
  CHECK(Utility::GetUnixDateTimeWithRegion() == kMidnight + 3599 + 5 * 3600);
  CHECK(Utility::NeedUpdateDailyTimer(kMidnight - 1));
  CHECK_FALSE(Utility::NeedUpdateDailyTimer(kMidnight));

  Utility::SetTimeDiffServer(2147483647);
  CHECK(Utility::GetStartOfNextDay() > Utility::GetUnixTime());  // no overflow
  Utility::SetTimeDiffServer(-2147483647);
  CHECK(Utility::GetUnixTime() == 0);

  Utility::ResetTimeDiffServer();
  CHECK_FALSE(Utility::IsSetTimeDiffServer());
  CHECK(Utility::GetUnixTime() == kMidnight - 1);
  CHECK_FALSE(Utility::NeedUpdateDailyTimer(0));  // the device's clock may be wrong
}

TEST_CASE("a device whose clock stands after 2038 plays by the server's") {
  Run run;
  constexpr int kNow = 1'800'000'000;
  constexpr double kDevice = 2'300'000'000;
  Time::DriveByHand(kDevice);
  CHECK(Utility::GetClientUnixTime() > 0);
  Utility::SetTimeDiffServer(kNow - Utility::GetClientUnixTime());
  Time::DriveByHand(kDevice + 10);
  CHECK(Utility::GetUnixTime() == kNow + 10);
}
