#include <set>

#include <doctest/doctest.h>

#include "engine/base/Time.h"
#include "game/GiveRows.h"
#include "game/base/RandomHelper.h"
#include "game/base/ServerTime.h"
#include "game/conditions/SmartActivatorStorage.h"
#include "game/days/MarathonPoolStorage.h"
#include "game/days/MarathonUserStorage.h"
#include "game/days/WheelOfFortuneStorage.h"
#include "game/days/WheelOfFortuneUserStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/quests/QuestPoolStorage.h"

namespace {

// Of the activators that these tests name, only these hold.
void LetHold(const std::set<int>& holding) {
  for (int id : {3, 7, 8}) {
    SmartActivatorData activator;
    activator.id = id;
    activator.useOrLogic = !holding.contains(id);  // all of no conditions hold, but not any of them
    SmartActivatorStorage::Get().UpdateItemByRemoteConfig(activator);
  }
}

template <class T>
std::vector<int> Ids(const std::vector<T*>& rows) {
  std::vector<int> ids;
  for (auto* row : rows) ids.push_back(row->id);
  return ids;
}

}  // namespace

TEST_CASE("a quest pool has its quests in its own order") {
  Run run;
  LetHold({});
  auto& pools = Give<QuestPoolStorage>(R"([{"id":1,"quests":[9,5,4]},{"id":2,"smartActivator":3}])");
  Give<QuestStorage>(R"([{"id":4},{"id":9}])");
  CHECK(Ids(pools.GetObjectByID(1)->Quests()) == std::vector{9, 4});
  CHECK(pools.GetObjectByID(1)->IsActive());
  CHECK_FALSE(pools.GetObjectByID(2)->IsActive());
  LetHold({3});
  CHECK(pools.GetObjectByID(2)->IsActive());
}

TEST_CASE("quests give tickets to players who use them") {
  TestHome home;
  PlayerUserStorage::Get().InitItems();
  auto& quests = Give<QuestStorage>(R"([{"id":1,"reward":{"rewardType":1},"rewardTicket":{"rewardType":9}},
      {"id":2,"reward":{"rewardType":1}}])");
  quests.InitTicketData();
  CHECK(quests.GetObjectByID(1)->reward.rewardType == KitElementType::Hard);
  PlayerUserStorage::Get().GetData().adSkipType = AdSkipType::AdTicket;
  quests.InitTicketData();
  CHECK(quests.GetObjectByID(1)->reward.rewardType == KitElementType::AdTicket);
  CHECK(quests.GetObjectByID(2)->reward.rewardType == KitElementType::Hard);
}

TEST_CASE("a calendar's day is its first active row") {
  Run run;
  LetHold({});
  auto& days = Give<MarathonStorage>(R"([{"id":1,"dayNom":3,"activatorId":7},{"id":2,"dayNom":3},
      {"id":3,"dayNom":4}])");
  auto& week = *Give<MarathonPoolStorage>(R"([{"id":1,"days":[3,1,2]}])").GetObjectByID(1);
  CHECK(days.GetObjectByDayNom(3)->id == 2);
  CHECK(days.GetObjectByDayNom(5) == nullptr);
  CHECK(Ids(week.Datas()) == std::vector{3, 2});
  LetHold({7});
  CHECK(days.GetObjectByDayNom(3)->id == 1);
  CHECK(Ids(week.Datas()) == std::vector{3, 1, 2});
}

TEST_CASE("a calendar's day has other rewards the first time") {
  TestHome home;
  MarathonData day;
  day.dayNom = 5;
  day.rewards.resize(1);
  CHECK(&day.Rewards() == &day.rewards);

  day.alternativeOneTimeRewards.resize(1);
  struct {
    int takeCount, today;
    bool isAlternative;
  } cases[] = {{0, 4, true}, {0, 5, true}, {1, 4, false}, {1, 5, true}, {1, 6, true}, {2, 5, false}};
  for (auto& [takeCount, today, isAlternative] : cases) {
    CAPTURE(takeCount);
    CAPTURE(today);
    MarathonUserStorage::Get().GetDataOrCreateNew(day.id, true)->takeCount = takeCount;
    PlayerUserStorage::Get().SetPlayerMarathon({.dayNom = today});
    CHECK((&day.Rewards() == &day.alternativeOneTimeRewards) == isAlternative);
  }
}

TEST_CASE("the wheel draws its sectors by their weights") {
  TestHome home;
  LetHold({});
  GiveDocument(home, "Data/Tables/WheelOfFortuneSettings",
               R"({"Items":[{"id":2,"spinCount":5,"rewards":[{"id":11,"probability":50},
                   {"id":12,"probability":30,"activatorId":7},{"id":13,"probability":20}]}]})");
  auto& wheel = WheelOfFortuneStorage::Get();
  auto draw = [&](int number) {
    RandomHelper::Script({number});
    int sectorId = 0, index = 0;
    wheel.GetRandomElementIndex(sectorId, index);
    return std::pair(sectorId, index);
  };
  wheel.InitItems();
  CHECK(wheel.GetSpinCount() == 5);
  CHECK(wheel.GetElementById(12).probability == 80);
  CHECK_THROWS_AS(wheel.GetElementById(14), std::out_of_range);

  LetHold({7});
  CHECK(draw(49) == std::pair(11, 0));
  CHECK_THROWS_AS(draw(100), std::out_of_range);
  CHECK(draw(50) == std::pair(12, 1));
  CHECK(draw(99) == std::pair(13, 2));
  LetHold({});
  CHECK(draw(60) == std::pair(13, 1));
  CHECK(wheel.GetAllElementsWithoutCheckingNeeds(-1).size() == 3);

  for (int times : {1, 2}) {
    CAPTURE(times);
    Give<WheelOfFortuneStorage>(R"([{"id":3,"rewards":[{"id":1,"activatorId":8,"probability":4}]}])");
    CHECK(draw(50) == std::pair(13, 1));
    CHECK(draw(99) == std::pair(13, 1));  // what is closed now keeps its share
  }
  WheelOfFortuneSettings closed = *wheel.GetObjectByID(3);
  closed.id = 2;
  wheel.UpdateItemByRemoteConfig(closed);
  CHECK(draw(0) == std::pair(1, 0));
}

TEST_CASE("the wheel's record is filled once after an update, and its free spins return every day") {
  TestHome home;
  LetHold({});
  Time::DriveByHand(86400 * 20000, 0);
  WheelOfFortuneUserData old;
  old.id = 2;
  old.freeSpinsCount = 3;
  auto& records = WheelOfFortuneUserStorage::Get();
  DBHelper::CreateTableIfNotExists<WheelOfFortuneUserData>();
  records.UpdateItem(old);
  CHECK(records.GetDataOrCreateNew(-1, false) == nullptr);
  records.InitItems();
  auto* record = records.GetDataOrCreateNew(-1, false);
  REQUIRE(record);
  CHECK(record->countAvailable == 5);
  CHECK(record->freeSpinsCount == 0);
  record->countAvailable = 1;
  record->freeSpinsCount = 1;
  CHECK(records.GetDataOrCreateNew(2, true)->countAvailable == 1);
  CHECK(records.GetDataOrCreateNew(3, true)->countAvailable == 5);  // another wheel fills only itself
  CHECK(record->countAvailable == 1);

  int yesterday = Utility::GetUnixTime() - 1;
  records.CheckReset(yesterday);  // the server's time is not known
  CHECK(record->freeSpinsCount == 1);
  Utility::SetTimeDiffServer(0);
  records.CheckReset(-1);
  CHECK(record->freeSpinsCount == 1);
  records.CheckReset(yesterday);
  CHECK(record->freeSpinsCount == 0);

  home.Restart();
  WheelOfFortuneUserStorage::Get().InitItems();
  CHECK(WheelOfFortuneUserStorage::Get().GetDataOrCreateNew(2, false)->countAvailable == 1);
}
