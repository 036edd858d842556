#include <doctest/doctest.h>

#include "game/GiveRows.h"
#include "game/RestOfTheGame.h"
#include "game/chests/FreeChestWatchUserStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/quests/HeardQuests.h"
#include "game/restaurants/CityStorage.h"

using enum CurrencyType;

namespace {

PlayerHelper& Begin(double hard = 0, double eventTokens = 0) {
  auto& record = PlayerUserStorage::Get();
  record.InitItems();
  record.UpdateMoney(Currency(Hard, hard));
  record.UpdateEventTokens(Currency(EventToken, eventTokens));
  PlayerHelper::Get().Init();
  return PlayerHelper::Get();
}

}  // namespace

TEST_CASE("each of the player's currencies is spent and kept in his record") {
  struct Row {
    CurrencyType type;
    bool canBuy, isWithheld;
    double left;  // of 7 after 2 were spent
  };
  for (auto [type, canBuy, isWithheld, left] : {Row{Hard, true, true, 5},
                                                {EventToken, true, true, 5},
                                                {SkinToken, true, false, 5},
                                                {EliteSkinToken, true, false, 5},
                                                {AdTicket, false, true, 7}}) {
    CAPTURE(int(type));
    TestHome home;
    auto& player = Begin();
    player.AddMoney(type, 7, "gift");
    CHECK(player.CanBuy(type, 7) == canBuy);
    CHECK_FALSE(player.CanBuy(type, 8));
    player.SpendMoney(type, 2);
    player.WithholdMoney(type, 3);
    CHECK((player.GetWithhold(type) != nullptr) == isWithheld);

    home.Restart();
    PlayerUserStorage::Get().InitItems();
    CHECK_FALSE(PlayerHelper::Get().CanBuy(type, 1));  // not before it has the balances
    PlayerHelper::Get().Init();
    auto& kept = *PlayerHelper::Get().GetMyMoney(type);
    CHECK(kept == left);
    CHECK(kept.type == type);
  }
  TestHome home;
  CHECK_FALSE(Begin().GetMyMoney(Soft));
}

TEST_CASE("more than is withheld can't be released, and that is told too") {
  TestHome home;
  auto& player = Begin();
  player.WithholdMoney(Hard, 5);
  int told = 0;
  auto subscription = player.MyHardWithholdProperty().SubscribeToChanges([&](auto&) { ++told; });
  player.RemoveWithhold(Hard, 8);
  player.RemoveWithhold(Hard, 8);
  CHECK(told == 2);
  CHECK(*player.GetWithhold(Hard) == 0);
}

TEST_CASE("a price that can't be paid takes nothing, and tells what is missing") {
  TestHome home;
  std::string missing;
  auto& player = Begin(30, 2);
  auto listening = player.OnMissing.Subscribe(
      [&](CurrencyType type, double count) { missing += fmt::format("{} of {}, ", count, int(type)); });
  CHECK(player.TryBuy(Hard, 10));
  CHECK_FALSE(player.TryBuy(Hard, 40));
  CHECK_FALSE(player.TryBuy(EventToken, 5));
  CHECK(missing == "20 of 1, 3 of 2, ");
  CHECK(*player.GetMyMoney(Hard) == 20);
}

TEST_CASE("quests hear of event tokens") {
  TestHome home;
  HeardQuests quests;
  auto& player = Begin(0, 10);
  player.AddMoney(EventToken, 3, "tips");
  player.AddMoney(EventToken, -5, "tips");
  player.SpendMoney(EventToken, 2);
  player.SpendMoney(EventToken, -5);
  player.AddMoney(Hard, 3, "tips");
  CHECK(quests.heard == "GetEventTokens 3\nSpendEventTokens -5\nSpendEventTokens -3\nGetEventTokens -2\n");
  CHECK(*player.GetMyMoney(EventToken) == 11);
}

TEST_CASE("a level is reached once the player is there, or has passed its city") {
  TestHome home;
  Give<CityStorage>(R"([{"id":1,"lvls":[1,2,3],"nextCity":2},{"id":2,"lvls":[4,5,6]}])");
  CHECK_FALSE(PlayerHelper::Get().LvlReached(0));
  auto& player = Begin();
  auto& record = PlayerUserStorage::Get().GetData();
  record.cityID = 2;
  record.cityPassed = {1};
  record.level = 5;
  std::vector<int> reached;
  for (int level = 0; level < 8; ++level) {
    if (player.LvlReached(level)) reached.push_back(level);
  }
  CHECK(reached == std::vector{0, 1, 2, 3, 4, 5});
}

TEST_CASE("the free chests are back on the next day") {
  TestHome home;
  RestOfTheGame game;
  Utility::SetTimeDiffServer(0);
  auto& chests = FreeChestWatchUserStorage::Get();
  chests.InitItems();
  chests.SetFreeChestFreeTakeTime();
  chests.SetFreeChestSecondAdTakeTime();
  PlayerHelper::Get().TryUpdateFreeChestTimers();
  CHECK(chests.GetFreeChestFreeTakeTime() != 0);
  Time::DriveByHand(RestOfTheGame::kNow + 86400);
  PlayerHelper::Get().TryUpdateFreeChestTimers();
  CHECK(chests.GetFreeChestFreeTakeTime() == 0);
  CHECK(chests.GetFreeChestSecondAdTakeTime() == 0);
}
