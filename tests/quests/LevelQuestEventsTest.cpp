#include <doctest/doctest.h>

#include "game/quests/HeardQuests.h"
#include "level/LevelNews.h"
#include "level/TestRestaurant.h"
#include "level/benches/UpgradeManager.h"
#include "level/moving/CarCustomer.h"
#include "level/moving/CarManager.h"
#include "level/tables/Table.h"
#include "level/tables/Tips.h"
#include "quests/LevelQuestEvents.h"

namespace {

struct HeardOfLevel : HeardQuests {
  using HeardQuests::HeardQuests;
  void Hear(QuestType type, double value) override {
    if (type != QuestType::GetSoft) HeardQuests::Hear(type, value);
  }
};

}  // namespace

TEST_CASE("quests hear what the player achieves, and nothing of what a save restores") {
  TestRestaurant restaurant;
  LevelQuestEvents::Get();
  {
    HeardOfLevel ofBench1(1);
    for (int bench : {0, 1}) restaurant.Build(bench, 2);
    CHECK(ofBench1.Take() ==
          "UpgradeBench 1\nUpgradeBenchToLevel 1\nUpgradeBench 2\nUpgradeBenchToLevel 2\nInstallBench 1\n");
  }
  HeardOfLevel heard;
  auto& table = *restaurant.manager->tables[0];
  table.MakeTips();
  table.GetTips()->TakeTips();
  CHECK(heard.Take() == "TakeTips 1\n");
  for (int i = 0; i < 200 && heard.heard.find("ExecuteOrders") == std::string::npos; ++i) restaurant.Wait(1);
  CHECK(heard.Take() == "SellGoodsOfBench 1\nExecuteOrders 1\n");
  UpgradeManager::Get().Upgrade(*UpgradeManager::Get().GetNotOpenedUpgrades()[0]);
  CHECK(heard.Take().starts_with("UpgradeAnyUpgrades 1\n"));
  UpgradeManager::Get().Init(*LevelHelper::Get().GetCurrentLevel());
  CHECK(heard.Take() == "");
}

TEST_CASE("cars have quests of their own") {
  constexpr int kTacoTerrace = 4;
  TestRestaurant restaurant(kTacoTerrace, false);
  LevelQuestEvents::Get();
  HeardOfLevel heard;
  dynamic_cast<CarManager&>(*restaurant.manager).SpawnCustomer(0);
  LevelNews::Get().customerServed.Raise(*AllOf<CarCustomer>().front());
  CHECK(heard.Take() == "ExecuteCarOrders 1\n");
}
