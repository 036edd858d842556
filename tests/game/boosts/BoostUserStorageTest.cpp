#include <doctest/doctest.h>

#include "game/RestOfTheGame.h"
#include "game/boosts/AdCooldownUserStorage.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/chests/FreeChestWatchUserStorage.h"
#include "game/player/PlayerUserStorage.h"

static constexpr int kNow = RestOfTheGame::kNow;

TEST_CASE("boosts add up to one multiplier") {
  struct Row {
    const char* boosts;
    double total;
  };
  for (auto [boosts, total] : {Row{"", 1},
                               {"x2", 2},
                               {"x2 x5", 7},
                               {"x2 additional2", 4},
                               {"additional2 additional5", 7},
                               {"owned", 2},
                               {"x2 x4", 8},
                               {"ad", 1},  // half as much again is less than the usual
                               {"ad x2", 2.5}}) {
    CAPTURE(boosts);
    TestHome home;
    RestOfTheGame game;
    PlayerUserStorage::Get().InitItems();
    auto& storage = BoostUserStorage::Get();
    storage.InitItems();
    auto has = [&](const char* boost) {
      return (" " + std::string(boosts) + " ").find(boost) != std::string::npos;
    };
    if (has(" x2 ")) storage.AddX2RevenueTime(60);
    if (has(" x5 ")) storage.AddX5RevenueTime(60);
    if (has("additional2")) storage.SetAdditionalX2BonusTime(kNow + 60);
    if (has("additional5")) storage.SetAdditionalX5BonusTime(kNow + 60);
    if (has("x4")) storage.AddX4BonusTime(60);
    if (has("owned")) PlayerUserStorage::Get().MakeX2Revenue();
    if (has("ad ")) game.adBoost = 0.5;
    CHECK(storage.GetTotalMultiplierBoost() == total);
    PlayEvent(EEventType::Progress);
    CHECK(storage.GetTotalMultiplierBoost() == 1);
    if (has("ad ")) continue;
    PlayEvent(EEventType::Default);
    Time::DriveByHand(kNow + 61);
    CHECK(storage.GetTotalMultiplierBoost() == (has("owned") ? 2 : 1));
  }
}

TEST_CASE("more time is added to what is left") {
  TestHome home;
  RestOfTheGame game;
  auto& storage = BoostUserStorage::Get();
  storage.InitItems();
  storage.AddX2RevenueTime(300);
  CHECK(storage.GetX2RevenueTime() == 300);
  storage.AddX2RevenueTime(1200);
  CHECK(storage.GetX2RevenueTime() == 1500);
  Time::DriveByHand(kNow + 2000);
  CHECK(storage.GetX2RevenueTime() == -500);
  storage.AddX2RevenueTime(1200);
  CHECK(storage.GetX2RevenueTime() == 1200);

  storage.AddX4BonusTime(300);
  PlayEvent(EEventType::Progress);
  storage.AddX4BonusTime(1200);  // was paid late
  PlayEvent(EEventType::Default);
  CHECK(storage.GetX4BonusTime() == kNow + 2000 + 1500);

  auto& pauses = AdCooldownUserStorage::Get();
  pauses.InitItems();
  CHECK(pauses.GetTime(AdType::Banner) == 0);
  pauses.AddTime(AdType::Banner, 10);
  pauses.AddTime(AdType::Banner, 10);
  CHECK(pauses.GetTime(AdType::Banner) == kNow + 2020);
  CHECK(pauses.GetTime(AdType::StaffAd) == 0);
  home.Restart();
  AdCooldownUserStorage::Get().InitItems();
  CHECK(AdCooldownUserStorage::Get().All().Count() == 1);  // reading alone stores nothing
}

TEST_CASE("event play has boosts and free chests of its own") {
  TestHome home;
  RestOfTheGame game;
  auto& boosts = BoostUserStorage::Get();
  auto& chests = FreeChestWatchUserStorage::Get();
  boosts.InitItems();
  chests.InitItems();
  boosts.AddX2RevenueTime(60);
  boosts.AddX2AccumulatedCount(3);
  boosts.SetAdBonusTime(-1);
  chests.SetFreeChestFreeTakeTime();

  PlayEvent(EEventType::StoryMode);
  CHECK(boosts.GetX2RevenueTime() < 0);
  CHECK(boosts.GetX2AccumulatedCount() == 3);
  CHECK(chests.GetFreeChestFreeTakeTime() == 0);
  CHECK(chests.GetFreeChestFreeTakeTime(0) == kNow);

  PlayEvent(EEventType::Progress);
  CHECK(boosts.GetAdBonusTime() == 0);
  CHECK(boosts.GetX2RevenueTime() == 0);
  chests.SetFreeChestFirstAdTakeTime();
  PlayEvent(EEventType::Default);
  CHECK(boosts.GetAdBonusTime() == -1);
  CHECK(chests.GetFreeChestFirstAdTakeTime() == 0);
  chests.ResetFreeChestFreeTakeTime();
  CHECK(chests.GetFreeChestFreeTakeTime() == 0);
}

TEST_CASE("times that stood in the player's record move once") {
  TestHome home;
  auto start = [&] {
    home.Restart();
    PlayerUserStorage::Get().InitItems();
    BoostUserStorage::Get().InitItems();
    FreeChestWatchUserStorage::Get().InitItems();
  };
  PlayerUserStorage::Get().InitItems();
  auto& player = PlayerUserStorage::Get().GetPlayer();
  player.x5RevenueEndTime = 50;
  player.freeChestFreeTakeTime = 90;
  PlayerUserStorage::Get().UpdateItem(player);
  start();
  CHECK(BoostUserStorage::Get().GetDataOrCreateNew(0, false)->x5RevenueEndTime == 50);
  auto* chests = FreeChestWatchUserStorage::Get().GetDataOrCreateNew(0, false);
  REQUIRE(chests);
  CHECK(chests->freeChestFreeTakeTime == 90);
  CHECK(chests->freeChestThirdAdTakeTime == 90);

  FreeChestWatchUserStorage::Get().ResetFreeChestFreeTakeTime();
  start();
  CHECK(FreeChestWatchUserStorage::Get().GetFreeChestFreeTakeTime() == 0);
}
