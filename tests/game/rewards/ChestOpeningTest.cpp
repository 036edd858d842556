#include <fmt/format.h>

#include "game/GameTables.h"
#include "game/GiveRows.h"
#include "game/PlayerRecords.h"
#include "game/base/RandomHelper.h"
#include "game/chests/ChestStorage.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/clothes/EquipmentStorage.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "game/events/progress/ProgressEventManagerUserStorage.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/rewards/ChestOpening.h"

using namespace ChestHelper;

namespace {

struct Benches : LevelBenches {
  double GetTotalSumPerSecond(EBenchRevenueConditionType) override { return income; }
  double income = 0;
};

struct Chests {
  TestHome home;
  PlayerUserStorage& player = PlayerUserStorage::Get();

  explicit Chests(std::string_view rows) {
    Give<ChestStorage>(rows);
    Give<EquipmentStorage>(R"([{"id":5,"slotIndex":2},{"id":6,"slotIndex":1},
                               {"id":3,"slotIndex":2,"cantDropFromChest":true},
                               {"id":1,"slotIndex":3,"cantDropFromChest":true}])");
    Give<FeaturesDisablingStorage>(R"([{"id":0}])");
    player.InitItems();
    EquipmentUserStorage::Get().InitItems();
    PlayerHelper::Get().Init();
    LevelHelper::Get().Init();
  }
};

std::vector<RewardRef> WinAndOpen(int count) {
  AddChest(1, count, false);
  return OpenChests(1, count);
}

std::string TextOf(const std::vector<RewardRef>& rewards) {
  std::string text;
  for (auto& reward : rewards) {
    if (auto* cards = dynamic_cast<ManagerCardReward*>(reward.get()))
      text += fmt::format("manager {} x{}, ", cards->managerId, cards->count);
    if (auto* money = dynamic_cast<CurrencyReward*>(reward.get()))
      text += fmt::format("currency {} x{}, ", int(money->type), money->count);
    if (auto* item = dynamic_cast<EquipmentReward*>(reward.get()))
      text += fmt::format("item {} of {}, ", item->equipmentId, item->grade);
  }
  return text;
}

}  // namespace

TEST_CASE("a line of chests goes on after so many openings, and old chests of it open as the new ones") {
  Chests chests(R"([{"id":1,"upgradeCount":2,"nextLevelId":2},{"id":2,"upgradeCount":3,"nextLevelId":3},
                    {"id":3,"rewards":{"equipmentRewards":[{"grade":4,"chance":1}]}}])");
  auto& player = chests.player;
  auto reached = [&] { return GetLastChestIndex(ChestStorage::Get().GetObjectByID(1), false)->id; };
  AddChest(1, 3, false);
  AddChest(1, 0, false);
  AddChest(-1, 2, false);
  CHECK(player.GetChestsInStockCount(1) == 3);
  CHECK(reached() == 1);
  OpenChests(1, 2);
  CHECK(reached() == 2);
  player.GetChestsOpen() = {{1, 2}, {2, 3}};
  CHECK(reached() == 3);
  AddChest(1, 1, false);
  CHECK(player.GetChestsInStockCount(3) == 1);

  RandomHelper::Script({0, 0});
  CHECK(TextOf(OpenChests(1, 1)) == "item 5 of 4, ");
  CHECK(player.GetChestsInStockCount(1) == 0);
  CHECK(player.GetChestsInStockCount(3) == 1);
  CHECK(player.GetChestOpenCount(3) == 1);
}

TEST_CASE("a chest with weights gives one item, of the grade that the draw falls on") {
  Chests chests(R"([{"id":1,"onlyPossibleWearIds":[6],
                     "rewards":{"equipmentRewards":[{"grade":1,"chance":70},{"grade":2,"chance":30}]}}])");
  for (auto [draw, grade] : {std::pair(0, 1), {69, 1}, {70, 2}, {99, 2}}) {
    RandomHelper::Script({draw, 0});
    CHECK(TextOf(WinAndOpen(1)) == fmt::format("item 6 of {}, ", grade));
  }
  SetForcedTutorResult({{3, 2}});
  RandomHelper::Script({0, 0, 0, 0});
  CHECK(TextOf(WinAndOpen(2)) == "item 6 of 2, item 6 of 1, ");
}

TEST_CASE("other chests try each reward by its chance, and show the best first") {
  Chests chests(R"([{"id":1,"withMultipleItems":true,"rewards":{
      "managerCardRewards":[{"managerId":3,"count":1.5,"chance":100}],
      "currencyRewards":[{"type":0,"min":10,"max":20},{"type":1,"min":1,"max":3},{"type":3,"min":2,"max":4},
                         {"type":5,"min":5,"max":5}],
      "equipmentRewards":[{"grade":1,"count":2.5,"chance":50},{"grade":2,"count":1,"chance":50}]}}])");
  auto& managers = ProgressEventManagerUserStorage::Get();
  managers.InitItems();
  AddChest(1, 2, false);
  RandomHelper::Script({0,  0,  0,           // two chests: three cards
                        10, 20, 1, 3, 2, 4,  // amounts
                        50, 51, 0, 1, 0, 50, 0, 51, 51, 51, 51});
  CHECK(TextOf(OpenChests(1, 2)) ==
        "manager 3 x3, currency 3 x6, currency 1 x4, item 5 of 2, item 6 of 1, item 5 of 1, ");
  CHECK(managers.GetById(3)->Level() == 1);
  CHECK(managers.GetById(3)->CardCount() == 3);
  CHECK(LevelHelper::Get().MyCurrencyProperty().Get() == 0);  // without an income

  chests.home.Restart();
  PlayerUserStorage::Get().InitItems();
  EquipmentUserStorage::Get().InitItems();
  CHECK(PlayerUserStorage::Get().GetChestsInStock().empty());
  CHECK(PlayerUserStorage::Get().GetHard().count == 4);
  CHECK(PlayerUserStorage::Get().GetSkinTokens().count == 6);
  CHECK(EquipmentUserStorage::Get().GetData(5, 2, 1));
}

TEST_CASE("soft money in a chest is the level's income of that time") {
  Chests chests(R"([{"id":1,"rewards":{"currencyRewards":[{"type":0,"min":10,"max":20}]}}])");
  Benches benches;
  benches.income = 3;
  RandomHelper::Script({10, 20});
  CHECK(TextOf(WinAndOpen(2)) == "currency 0 x90, ");
  CHECK(LevelHelper::Get().MyCurrencyProperty().Get() == 90);
}

TEST_CASE("the tutorial's chest gives what the tutorial needs, once") {
  Chests chests(R"([{"id":1,"withMultipleItems":true,"onlyPossibleWearIds":[5],
                     "rewards":{"equipmentRewards":[{"grade":1,"count":1,"chance":100}]}}])");
  SetForcedTutorResult({{3, 2}, {6, 1}});
  RandomHelper::Script({0, 0});
  CHECK(TextOf(WinAndOpen(2)) == "item 3 of 2, item 6 of 1, item 5 of 1, ");
  SetForcedTutorResult({{3, 2}}, true);
  RandomHelper::Script({0, 0});
  CHECK(TextOf(WinAndOpen(1)) == "item 3 of 2, item 5 of 1, ");
}

TEST_CASE("every chest of the game gives something that exists") {
  TestHome home;
  InitDeployStorages();
  InitUserStorages();
  PlayerHelper::Get().Init();
  LevelHelper::Get().Init();
  for (auto& chest : ChestStorage::Get().All()) {
    CAPTURE(chest.id);
    AddChest(chest.id, 20, false);
    auto rewards = OpenChests(chest.id, 20);
    CHECK_FALSE(rewards.empty());
    for (auto& reward : rewards) {
      auto* item = dynamic_cast<EquipmentReward*>(reward.get());
      if (item) CHECK_FALSE(EquipmentHelper::GetEquipmentIcon(item->equipmentId, item->grade).empty());
    }
  }
  CHECK(PlayerUserStorage::Get().GetChestsInStock().empty());
}
