#include "game/GiveRows.h"
#include "level/TestRestaurant.h"
#include "quests/Quest.h"

TEST_CASE("skipped time pays what it was worth when the quest was done") {
  struct Income : LevelBenches {
    double GetTotalSumPerSecond(EBenchRevenueConditionType) override { return perSecond; }
    double perSecond = 12.7;
  };
  TestRestaurant restaurant(1, false);
  Income income;
  Give<QuestStorage>(R"([{"id":1,"type":6,"value":2,"reward":{"rewardType":6,"count":60}}])");
  Quest quest(*QuestStorage::Get().GetObjectByID(1));
  QuestUserStorage::Get().GetDataOrCreateNew(1, true)->value = 2;
  REQUIRE(quest.IsCompleted());
  quest.FixReward();
  income.perSecond *= 2;
  quest.FixReward();
  CHECK(quest.SoftReward() == 762);
  auto coins = [] { return LevelHelper::Get().MyCurrencyProperty().Get().ToPower(0); };
  double before = coins();
  quest.Claim("quest");
  CHECK(coins() == before + 762);

  restaurant.KillAndRestart();
  CHECK(coins() == before + 762);
  CHECK(QuestUserStorage::Get().GetDataOrCreateNew(1, false)->rewardReceived);
}

TEST_CASE("a quest counts what stood before it came up") {
  TestRestaurant restaurant(1, false);
  restaurant.Build(1, 4);
  struct Case {
    const char* quest;
    double progress;
    bool isCompleted;
  };
  for (auto& [row, progress, isCompleted] : {
           Case{R"("type":4,"index":1,"value":4)", 4, true},
           Case{R"("type":4,"index":1,"value":5)", 4, false},
           Case{R"("type":4,"index":0,"value":1)", 0, false},
           Case{R"("type":4,"index":7,"value":1)", 0, false},
           Case{R"("type":4,"index":1,"value":-1)", 4, false},  // all benches, to the top
           Case{R"("type":2,"index":1,"value":1)", 4, true},
           Case{R"("type":2,"index":0,"value":1)", 0, false},
           Case{R"("type":6,"index":0,"value":1)", 0, false},
       }) {
    CAPTURE(row);
    Give<QuestStorage>(std::string(R"([{"id":1,)") + row + "}]");
    QuestUserStorage::Get().RemoveItem(1);
    Quest quest(*QuestStorage::Get().GetObjectByID(1));
    quest.CountWhatStands();
    CHECK(quest.Progress() == progress);
    CHECK(quest.IsCompleted() == isCompleted);
  }
}

TEST_CASE("levels of any dish are done when none are left") {
  TestRestaurant restaurant(1, false);
  Give<QuestStorage>(R"([{"id":1,"type":1,"index":-1,"value":15}])");
  Quest quest(*QuestStorage::Get().GetObjectByID(1));
  int last = int(restaurant.manager->benches.size()) - 1, top = LevelHelper::Get().GetMaxBenchLevel();
  for (int bench = 0; bench < last; ++bench) restaurant.Build(bench, top);
  CHECK_FALSE(quest.IsCompleted());
  restaurant.Build(last, top);
  CHECK(quest.IsCompleted());
}
