#include "quests/LevelQuestEvents.h"

#include <doctest/doctest.h>

#include "engine/base/Enumerators.h"
#include "game/quests/Quests.h"
#include "level/TestRestaurant.h"
#include "level/benches/UpgradeManager.h"
#include "level/tables/Table.h"
#include "level/tables/Tips.h"

namespace {

struct Heard : Quests {
  void RegisterEvent(QuestType type, int index, double value) override {
    if (type != QuestType::GetSoft)
      events += std::string(NameOf(type)) + " " + std::to_string(index) + " " + std::to_string(int(value)) + "\n";
  }
  std::string Take() { return std::exchange(events, ""); }
  std::string events;
};

}  // namespace

TEST_CASE("quests hear what the player achieves, and nothing of what a save restores") {
  TestRestaurant restaurant;
  Heard heard;
  LevelQuestEvents::Get();
  restaurant.Build(1, 2);
  CHECK(heard.Take() ==
        "UpgradeBench 1 1\nUpgradeBenchToLevel 1 1\nUpgradeBench 1 1\nUpgradeBenchToLevel 1 2\n"
        "InstallBench 1 1\n");
  auto& table = *restaurant.manager->tables[0];
  table.MakeTips();
  table.GetTips()->TakeTips();
  CHECK(heard.Take() == "TakeTips 0 1\n");
  for (int i = 0; i < 200 && heard.events.find("ExecuteOrders") == std::string::npos; ++i) restaurant.Wait(1);
  CHECK(heard.Take() == "SellGoodsOfBench 1 1\nExecuteOrders 0 1\n");
  UpgradeManager::Get().Upgrade(*UpgradeManager::Get().GetNotOpenedUpgrades()[0]);
  CHECK(heard.Take().starts_with("UpgradeAnyUpgrades 0 1\n"));
  UpgradeManager::Get().Init(*LevelHelper::Get().GetCurrentLevel());
  CHECK(heard.Take() == "");
}
