#include <doctest/doctest.h>

#include "game/RunSeason.h"
#include "game/benches/LevelBenches.h"
#include "game/chests/ChestHelper.h"
#include "game/events/AnimalUserStorage.h"
#include "game/events/SecondaryEventStorage.h"
#include "game/level/LevelHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/quests/HeardQuests.h"
#include "game/visitors/InvestorDataStorage.h"
#include "level/visitors/InvestorSpawner.h"
#include "level/visitors/StaffSpawner.h"
#include "stories/Player.h"
#include "visitors/InvestorWindow.h"

TEST_CASE("who offers to help is hired for an advertisement, and only then") {
  Player player;
  StaffSpawner::Get()->SpawnStaffImmediately();
  REQUIRE(player.WaitToSee("staffButton"));
  player.Look("story-staff-offer");
  REQUIRE(player.Tap("staffButton"));
  REQUIRE(player.WaitToSee("_nameText"));
  CHECK(player.Reads("_nameText") == "Milo, the guest cook");
  REQUIRE(player.Tap("closeButton"));
  player.Wait(1);
  CHECK(StaffSpawner::Get()->Offer());

  REQUIRE(player.Tap("staffButton"));
  REQUIRE(player.WaitToSee("_adButton"));
  HeardQuests heard;
  REQUIRE(player.Tap("_adButton"));
  REQUIRE(WaitFor([&] { return !StaffSpawner::Get()->Offer(); }, 1 / 30.));
  CHECK(heard.heard.contains("HireAdWorker 1\n"));  // a game that ends before he comes out keeps it
  CHECK_FALSE(player.Sees("_adButton"));
  REQUIRE(WaitFor([] { return StaffSpawner::Get()->Work().has_value(); }, 1 / 30.));
  player.Wait(2);
  player.Look("story-staff-works");
}

TEST_CASE("the investor pays for each advertisement, and with the last one comes his present") {
  struct Benches : LevelBenches {
    double GetTotalSumPerSecond(EBenchRevenueConditionType) override { return 10; }
  };
  Player player;
  Benches benches;
  RunSeason({1, 2});
  std::vector<double> paid;
  auto listening = LevelHelper::Get().OnCurrencyAdded.Subscribe([&](double count) { paid.push_back(count); });
  InvestorData investor = *InvestorDataStorage::Get().GetInvestorData();
  investor.maxAdWatchCount = 5;
  investor.rewardTime = 30;
  InvestorDataStorage::Get().UpdateItemByRemoteConfig(investor);

  int watched = 0, watchedThen = 0, presents = 0;
  SUBCASE("an ordinary one") { watched = 3, watchedThen = 4; }
  SUBCASE("the last one") { watched = 4, presents = 1; }
  auto& records = PlayerUserStorage::Get();
  ChestHelper::AddChest(investor.rewardId, 2, false);  // they go on waiting
  const int opened = records.GetChestOpenCount(investor.rewardId);
  records.SetInvestorAdWatchCount(watched);

  InvestorSpawner::Get()->SpawnInvestorImmediately();
  REQUIRE(player.WaitToSee("investorButton"));
  player.Look("story-investor-waits");
  REQUIRE(player.Tap("investorButton"));
  REQUIRE(player.WaitToSee("_watchCount"));
  CHECK(player.Reads("_watchCount") == std::to_string(watched) + "/5");
  CHECK(player.Reads("_reward") == "300");
  player.Look("story-investor");
  REQUIRE(player.Tap("_adButton"));
  REQUIRE(WaitFor([&] { return !InvestorWindow::Get(); }, 1 / 30.));
  CHECK(std::ranges::count(paid, 300) == 1);
  CHECK(records.GetData().investorAdWatchCount == watchedThen);
  CHECK(records.GetChestOpenCount(investor.rewardId) == opened + presents);

  for (int item : {1, 2}) {
    CHECK(AnimalUserStorage::Get().GetDataOrCreateNew(item, true)->foodCount == 3);
  }
  player.Wait(1);
  CHECK_FALSE(InvestorSpawner::Get()->Offer());
}
