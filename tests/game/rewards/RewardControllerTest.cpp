#include "HeardAnalytics.h"
#include "engine/base/Json.h"
#include "game/GiveRows.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/chests/ChestStorage.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/rewards/RewardController.h"
#include "game/skins/StaffSkinsUserStorage.h"

TEST_CASE("a set of rewards reaches the player, all of a kind at once") {
  TestHome home;
  Give<ChestStorage>(R"([{"id":6}])");
  PlayerUserStorage::Get().InitItems();
  BoostUserStorage::Get().InitItems();
  EquipmentUserStorage::Get().InitItems();
  StaffSkinsUserStorage::Get().InitItems();
  PlayerHelper::Get().Init();
  LevelHelper::Get().Init();
  std::string heard, soft;
  Services::Get().analytics = std::make_unique<HeardAnalytics>(heard);
  auto listening =
      LevelHelper::Get().OnCurrencyAdded.Subscribe([&](double count) { soft += fmt::format("{} ", count); });

  auto rewards = FromJson<Rewards>(R"({
      "currencyRewards":[{"type":0,"count":100},{"type":1,"count":5},{"type":0,"count":50},{"type":6,"count":9}],
      "boosterRewards":[{"type":2,"count":2}],"chestRewards":[{"id":6,"count":2.9}],
      "equipmentRewards":[{"equipmentId":4,"grade":2,"level":5}],"skinRewards":[{"id":3}],
      "specialReward":{"type":1}})");
  CHECK(RewardController::CanReward(*rewards.skinRewards[0]));
  RewardController::Reward(rewards, "gift");
  CHECK(soft == "150 ");
  CHECK(heard ==
        "get_hard UserId='' from='gift' count=5 level=1 AdTicketCount=0 HardCount='5'\n"
        "StaffSkinGet UserId='' id='3' placement='gift' price='0'\n");
  CHECK(BoostUserStorage::Get().GetX5AccumulatedCount() == 2);
  CHECK(PlayerUserStorage::Get().GetChestsInStockCount(6) == 2);
  CHECK(EquipmentUserStorage::Get().GetData(4, 2, 1));
  CHECK_FALSE(RewardController::CanReward(*rewards.skinRewards[0]));
  CHECK(RewardController::CanReward(*rewards.chestRewards[0]));
  CHECK_FALSE(PlayerUserStorage::Get().IsAdSkipped());
}
