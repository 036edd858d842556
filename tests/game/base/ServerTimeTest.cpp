#include <chrono>
#include <cmath>
#include <thread>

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
}

TEST_CASE("while the player is away the server's time goes on, whatever he does to the device's clock") {
  Run run;
  constexpr int kNow = 1'800'000'000, kDay = 86400;
  Time::DriveByHand(kNow - 500);
  Utility::SetTimeDiffServer(500);
  Utility::ResetTimeDiffServer();
  CHECK_FALSE(Utility::IsSetTimeDiffServer());
  for (int days : {400, -800}) {
    Time::TurnDeviceClock(days * kDay);
    CHECK(Utility::GetUnixTime() == kNow);
    CHECK(Utility::GetClientUnixTime() == kNow - 500);  // else an answer on its way would be misread
  }
  Time::Advance(60);
  CHECK(Utility::GetUnixTime() == kNow + 60);
  CHECK_FALSE(Utility::NeedUpdateDailyTimer(0));  // days end when the server says so
}

TEST_CASE("the clock that nobody can turn goes as the device's does") {
  Run run;
  double ahead = Time::SteadyUtc() - Time::DeviceUtc();
  CHECK(std::abs(ahead) < 1);
  std::this_thread::sleep_for(std::chrono::milliseconds(50));
  CHECK(std::abs(Time::SteadyUtc() - Time::DeviceUtc() - ahead) < 0.04);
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
