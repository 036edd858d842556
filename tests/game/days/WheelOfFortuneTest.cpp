#include <doctest/doctest.h>

#include "engine/base/Time.h"
#include "game/GiveRows.h"
#include "game/base/RandomHelper.h"
#include "game/base/ServerTime.h"
#include "game/days/WheelOfFortuneHelper.h"
#include "game/days/WheelOfFortuneStorage.h"
#include "game/days/WheelOfFortuneUserStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"

namespace {

constexpr int kHour = 3600, kMidnight = 20000 * 24 * kHour;

struct Wheel {
  TestHome home;

  Wheel() { Begin(kMidnight + kHour); }
  void Begin(double now) {
    Time::DriveByHand(now);
    Utility::SetTimeDiffServer(0);
    GiveDocument(
        home, "Data/Tables/WheelOfFortuneSettings",
        R"({"Items":[{"id":2,"availableFreeSpinsCount":1,"maxAdWatchCount":3,"coolDownTime":3600,"rewards":[
                     {"id":11,"rewardType":1,"rewardCount":4,"probability":50},
                     {"id":12,"rewardType":1,"rewardCount":7,"probability":50}]}]})");
    WheelOfFortuneStorage::Get().InitItems();
    PlayerUserStorage::Get().InitItems();
    WheelOfFortuneUserStorage::Get().InitItems();
    PlayerHelper::Get().Init();
  }
  static WheelOfFortuneUserData& Record() {
    return *WheelOfFortuneUserStorage::Get().GetDataOrCreateNew(-1, true);
  }
  static double Gems() { return PlayerHelper::Get().MyHardProperty().Get().count; }
};

}  // namespace

TEST_CASE("what the wheel will show is the player's before it turns, and the spin is counted") {
  Wheel wheel;
  CHECK(wheel.Record().countAvailable == 5);
  RandomHelper::Script({70});
  auto spin = WheelOfFortuneHelper::Spin(true);
  CHECK(spin.sector->id == 12);
  CHECK(spin.index == 1);
  double now = Time::DeviceUtc();
  wheel.home.Restart();
  wheel.Begin(now);
  CHECK(wheel.Gems() == 7);
  CHECK(wheel.Record().freeSpinsCount == 1);
  CHECK(PlayerUserStorage::Get().GetWheelOfFortuneWatchesCount() == 1);
  CHECK_FALSE(WheelOfFortuneHelper::HasFreeSpins());

  Time::Advance(22.9 * kHour);
  WheelOfFortuneHelper::BringSpinsBack();
  CHECK_FALSE(WheelOfFortuneHelper::HasFreeSpins());
  Time::Advance(kHour);
  WheelOfFortuneHelper::BringSpinsBack();
  CHECK(wheel.Record().freeSpinsCount == 0);
}

TEST_CASE("spins for videos come back one after the other, once the free ones are used") {
  Wheel wheel;
  auto& record = wheel.Record();
  record.countAvailable = 3;
  int first = Utility::GetUnixTime();
  for (int left = 2; left >= 0; --left, Time::Advance(600)) {
    WheelOfFortuneHelper::Spin(false);
    CHECK(record.countAvailable == left);
    CHECK(record.lastRotationTime == first);
  }
  Time::Advance(first + 2.5 * kHour - Time::DeviceUtc());
  WheelOfFortuneHelper::BringSpinsBack();
  CHECK(record.countAvailable == 0);
  bool isFree = false;
  CHECK(WheelOfFortuneHelper::GetCoolDownTime(record, isFree) == 0);
  WheelOfFortuneHelper::Spin(true);
  WheelOfFortuneHelper::BringSpinsBack();
  CHECK(record.countAvailable == 2);
  CHECK(record.lastRotationTime == first + 2 * kHour);
  Time::Advance(10 * kHour);
  WheelOfFortuneHelper::BringSpinsBack();
  CHECK(record.countAvailable == 3);
}

TEST_CASE("the wheel rests well inside the sector that was drawn") {
  Run run;
  struct Row {
    int index, sectorCount;
    float least, most;
  };
  for (auto [index, sectorCount, least, most] :
       {Row{2, 8, -103.5f, -76.77f}, {0, 8, -13.5f, 13.23f}, {1, 24, -21, -9.12f}}) {
    RandomHelper::Script({0, 99});
    CHECK(WheelOfFortuneHelper::DrawRestingAngle(index, sectorCount) == doctest::Approx(least));
    CHECK(WheelOfFortuneHelper::DrawRestingAngle(index, sectorCount) == doctest::Approx(most));
  }
}
