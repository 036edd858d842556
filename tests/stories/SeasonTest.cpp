// The cat of the season, from her first fish to her first presents.
#include <doctest/doctest.h>

#include "engine/ui/CentreOf.h"
#include "engine/ui/ScreenRoot.h"
#include "game/base/TableTexts.h"
#include "game/events/AnimalUserStorage.h"
#include "game/events/SecondaryEventController.h"
#include "game/events/SecondaryEventWindows.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "stories/Player.h"

TEST_CASE("the cat is fed until she gives her presents, whatever happens to the game") {
  Player player(Utility::UnixTimeFromText("2027-01-06 08:00:00"));
  auto& record = PlayerUserStorage::Get();
  record.GetData().level = 5;
  record.GetData().cityID = 2;
  record.GetData().cityPassed = {1};
  record.UpdateItem(record.GetData());
  player.KillAndRestart();
  auto cat = [] { return *AnimalUserStorage::Get().GetDataOrCreateNew(1, true); };
  auto closeAll = [&] {
    for (player.Wait(2); player.Tap("closeButton"); player.Wait(1)) {
    }
  };
  closeAll();
  CHECK(player.Reads("season.tokenCount") == "0");
  player.Look("season-level");

  int tokens = SecondaryEventController::AddTokens(30);
  SecondaryEventWindows::Get().LetTokensFly(tokens, {300, 600});
  CHECK(cat().foodCount == 30);
  player.Wait(0.1);
  CHECK(player.Reads("season.tokenCount") == "0");  // they are on their way
  REQUIRE(player.WaitToSee("remainingTime"));
  player.Look("season-introduction");
  closeAll();
  CHECK(player.Reads("season.tokenCount") == "30");

  REQUIRE(player.Tap("season"));
  REQUIRE(player.WaitToSee("feedButton"));
  player.Look("season-hungry");
  REQUIRE(player.Tap("feedButton"));
  CHECK(cat().feedCount == 1);
  player.KillAndRestart();
  closeAll();
  CHECK(cat().foodCount == 29);
  REQUIRE(player.Tap("season"));
  REQUIRE(player.WaitToSee("feedButton"));
  Vector2 button = CentreOf(*player.Find("feedButton")) * ScreenRoot::Get().PixelsPerUnit();
  player.Drag(button, button, 5);  // held
  CHECK(cat().foodCount == 0);
  CHECK(cat().level == 2);
  player.Look("season-fed");

  double gems = PlayerHelper::Get().MyHardProperty().Get().count;
  REQUIRE(player.Tap("rewardsContainer.claimButton"));
  player.Wait(0.5);
  player.Look("season-step");
  REQUIRE(player.Tap("rewardsContainer.claimButton"));
  CHECK(cat().claimedFeedRewards == std::vector{1, 2});
  CHECK(PlayerHelper::Get().MyHardProperty().Get().count == gems + 1);
  REQUIRE(player.Tap("giftButton"));
  REQUIRE(player.WaitToSee("giftsGrid"));
  player.Look("season-gifts");
  REQUIRE(player.Tap("giftsGrid.claimButton"));
  player.Wait(0.5);
  CHECK(cat().claimedGiftRewards == std::vector{1});
  player.Look("season-gift-taken");
}
