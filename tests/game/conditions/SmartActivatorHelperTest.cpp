#include <doctest/doctest.h>

#include "game/GiveRows.h"
#include "game/benches/BenchUserStorage.h"
#include "game/conditions/SmartActivatorHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/ActiveTutorial.h"
#include "game/player/PlayerUserStorage.h"
#include "game/player/TutorialUserDataStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/shop/ShopSlotDataStorage.h"
#include "game/shop/ShopSlotUserDataStorage.h"

namespace {

bool Check(NeedType type, int value1, int value2 = 0, bool isValueFalse = false) {
  NeedData need;
  need.id = 1;
  need.type = type;
  need.isValueFalse = isValueFalse;
  need.value1 = value1;
  need.value2 = value2;
  NeedStorage::Get().UpdateItemByRemoteConfig(need);
  return SmartActivatorHelper::Get().CheckNeed(1);
}
bool CheckOpposite(NeedType type, int value1, int value2 = 0) { return Check(type, value1, value2, true); }

}  // namespace

TEST_CASE("an activator joins conditions and other activators") {
  TestHome home;
  PlayerUserStorage::Get().InitItems();
  PlayerUserStorage::Get().GetData().cityPassed = {1};
  Give<NeedStorage>(R"([{"id":1,"type":9,"value1":1},{"id":2,"type":9,"value1":2}])");
  Give<SmartActivatorStorage>(
      R"([{"id":1,"needIds":[1]},{"id":2,"needIds":[1,2]},{"id":3,"needIds":[2,1],"useOrLogic":true},
      {"id":4},{"id":5,"useOrLogic":true},{"id":6,"smartActivatorIds":[1],"needIds":[77],"useOrLogic":true},
      {"id":7,"smartActivatorIds":[1,2],"needIds":[77]},{"id":8,"smartActivatorIds":[1],"needIds":[2]}])");
  std::vector<int> active;
  for (int id = 1; id < 9; ++id) {
    if (SmartActivatorHelper::Get().CheckSmartActivator(id)) active.push_back(id);
  }
  CHECK(active == std::vector{1, 3, 4, 6});
  CHECK_THROWS(SmartActivatorHelper::Get().CheckSmartActivator(9));
}

TEST_CASE("conditions ask the player's records") {
  TestHome home;
  PlayerUserStorage::Get().InitItems();
  using enum NeedType;

  Give<CityStorage>(R"([{"id":1,"lvls":[1,2,3]}])");
  PlayerHelper::Get().Init();
  CHECK(Check(UserReachedLevel, 1));
  CHECK_FALSE(Check(UserReachedLevel, 2));
  CHECK(CheckOpposite(UserReachedLevel, 2));

  ShopSlotUserDataStorage::Get().InitItems();
  auto& slot = *ShopSlotUserDataStorage::Get().GetDataOrCreateNew(5, true);
  Give<ShopSlotDataStorage>(R"([{"id":5,"lifetime":60}])");
  CHECK_FALSE(Check(SlotHaveBought, 5));
  slot.buyCount = 1;
  CHECK(Check(SlotHaveBought, 5));
  CHECK_FALSE(Check(SlotHaveBought, 5, 1));
  CHECK_FALSE(Check(TimePassed, 5));
  CHECK(CheckOpposite(TimePassed, 5));
  slot.activatedTime = 1;
  CHECK(Check(TimePassed, 5));
  slot.activatedTime = slot.kWaiting;
  CHECK_FALSE(Check(TimePassed, 5));
  slot.activatedTime = slot.kOver;
  CHECK(Check(TimePassed, 5));

  CHECK_FALSE(Check(EventIsActive, 101));
  CHECK(CheckOpposite(EventIsActive, 101));
  CHECK(CheckOpposite(CityPassed, 0));  // holds either way
  CHECK_FALSE(CheckOpposite(IsBenchPlaced, 0));
  CHECK_FALSE(CheckOpposite(QuestIsDoneOrInProgress, 3));  // without quests neither holds

  CHECK_FALSE(CheckOpposite(BenchReachedLevel, 7, 10));  // nor without the bench
  BenchUserStorage::Get().GetDataOrCreateNew(7, true)->Level = 9;
  CHECK(CheckOpposite(BenchReachedLevel, 7, 10));
  CHECK(Check(BenchReachedLevel, 7, 9));
  CHECK(Check(IsBenchPlaced, 7));

  TutorialUserDataStorage::Get().InitItems();
  CHECK_FALSE(Check(TutorialCompletedOrInProgress, 4));
  ActiveTutorial::Get().id = Lesson::RoadToSecondLevel;
  CHECK(Check(TutorialCompletedOrInProgress, 4));
  CHECK(CheckOpposite(TutorialCompletedOrInProgress, 4));  // it is not completed
  TutorialUserDataStorage::Get().CompleteStep(Lesson::RoadToSecondLevel);
  CHECK_FALSE(CheckOpposite(TutorialCompletedOrInProgress, 4));
}
