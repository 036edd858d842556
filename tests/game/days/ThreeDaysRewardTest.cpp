#include <limits>

#include <doctest/doctest.h>

#include "engine/base/Time.h"
#include "game/GiveRows.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/days/ThreeDaysRewardController.h"
#include "game/days/ThreeDaysRewardDataStorage.h"
#include "game/days/ThreeDaysRewardUserDataStorage.h"
#include "game/player/PlayerUserStorage.h"

namespace {

constexpr int kHour = 3600, kDay = 24 * kHour, kMidnight = 20000 * kDay;

// A stored double income, again and again.
struct Basket {
  TestHome home;

  explicit Basket(int zoneHours, int offsetInHours) {
    Time::DriveByHand(kMidnight, zoneHours * kHour);
    Utility::SetTimeDiffServer(0);
    Give<SettingsStorage>(R"([{"id":0,"threeDaysRewardWorkTime":259200}])");
    Give<ThreeDaysRewardDataStorage>(fmt::format(
        R"([{{"id":1,"firstCooldown":7200,"secondCooldown":14400,"offsetInHours":{},"reward":{{"rewardType":10,"count":1}}}}])",
        offsetInHours));
    PlayerUserStorage::Get().InitItems();
    BoostUserStorage::Get().InitItems();
    ThreeDaysRewardUserDataStorage::Get().InitItems();
  }
  // Answers after how many hours it comes back; -1: it can't be taken.
  int TakeAt(double hour) {
    Time::Advance(kMidnight + hour * kHour - Time::DeviceUtc());
    if (!ThreeDaysRewardController::Take(*ThreeDaysRewardDataStorage::Get().GetObjectByID(1))) return -1;
    return (Next() - Utility::GetUnixTime()) / kHour;
  }
  static int Next() {
    return ThreeDaysRewardUserDataStorage::Get().GetDataOrCreateNew(1, true)->nextTakeTime;
  }
};

}  // namespace

TEST_CASE("a gift of the basket comes back after its pauses, and when its day begins") {
  Basket basket(0, 3);
  CHECK(basket.TakeAt(10) == 2);
  CHECK(basket.TakeAt(11) == -1);
  CHECK(basket.TakeAt(12) == 4);
  CHECK(basket.TakeAt(16) == 11);
  CHECK(basket.TakeAt(27) == 2);
  CHECK(BoostUserStorage::Get().GetX2AccumulatedCount() == 4);
}

TEST_CASE("a gift's day begins by the player's clock") {
  Basket inTheEast(3, 0);
  inTheEast.TakeAt(20.5);  // half past eleven there
  CHECK(inTheEast.Next() == kMidnight + 21 * kHour);
}

TEST_CASE("who goes from time zone to time zone gets no more of the basket in a day than others") {
  Basket basket(0, 0);
  int taken = 0;
  for (int hour = 0; hour < 24; ++hour) {  // a day always ends somewhere, an hour later
    Time::DriveByHand(kMidnight + hour * kHour, (hour < 12 ? -1 - hour : 23 - hour) * kHour);
    taken += basket.TakeAt(hour) >= 0;
  }
  CHECK(taken == 4);
  CHECK(basket.TakeAt(24) > 0);
}

TEST_CASE("the last gift of the basket is given, and comes no more") {
  Basket basket(0, 3);
  basket.TakeAt(0);
  basket.TakeAt(73);
  CHECK(BoostUserStorage::Get().GetX2AccumulatedCount() == 2);
  CHECK(basket.Next() == std::numeric_limits<int>::max());
}
