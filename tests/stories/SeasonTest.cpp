// The cat of the season, from her first fish to her first presents.
#include <doctest/doctest.h>

#include "engine/base/Time.h"
#include "engine/objects/Scene.h"
#include "engine/ui/CentreOf.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Puppet.h"
#include "engine/ui/ScreenRoot.h"
#include "game/base/TableTexts.h"
#include "game/events/AnimalUserStorage.h"
#include "game/events/SecondaryEventController.h"
#include "game/events/SecondaryEventWindows.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "stories/Player.h"
#include "tutorial/Tutorial2dArrow.h"

namespace {

struct SeasonPlayer : Player {
  explicit SeasonPlayer(const char* date) : Player(Utility::UnixTimeFromText(date)) {
    auto& record = PlayerUserStorage::Get();
    record.GetData().level = 5;
    record.GetData().cityID = 2;
    record.GetData().cityPassed = {1};
    record.UpdateItem(record.GetData());
    KillAndRestart();
    CloseAll();
  }
  void CloseAll() {
    for (Wait(2); Tap("closeButton"); Wait(1)) {
    }
  }
  // From somewhere in the restaurant.
  void GetTokens(int count) {
    SecondaryEventWindows::Get().LetTokensFly(SecondaryEventController::AddTokens(count), {300, 600});
  }
  void HoldFeedButton(double seconds) {
    REQUIRE(WaitToSee("feedButton"));
    Vector2 button = CentreOf(*Find("feedButton")) * ScreenRoot::Get().PixelsPerUnit();
    Drag(button, button, seconds);
  }
};

size_t CountHands() {
  std::vector<Tutorial2dArrow*> hands;
  Scene::Get().Root().CollectBelow(hands);
  return hands.size();
}

AnimalUserData RecordOf(int item) { return *AnimalUserStorage::Get().GetDataOrCreateNew(item, true); }

}  // namespace

TEST_CASE("the cat is fed until she gives her presents, whatever happens to the game") {
  SeasonPlayer player("2027-01-06 08:00:00");
  auto cat = [] { return RecordOf(1); };
  CHECK(player.Reads("season.tokenCount") == "0");
  player.Look("season-level");

  player.GetTokens(30);
  CHECK(cat().foodCount == 30);
  player.Wait(0.1);
  CHECK(player.Reads("season.tokenCount") == "0");  // they are on their way
  REQUIRE(player.WaitToSee("remainingTime"));
  player.Look("season-introduction");
  player.CloseAll();
  CHECK(player.Reads("season.tokenCount") == "30");

  REQUIRE(player.Tap("season"));
  REQUIRE(player.WaitToSee("feedButton"));
  player.Look("season-hungry");
  REQUIRE(player.Tap("feedButton"));
  CHECK(cat().feedCount == 1);
  player.KillAndRestart();
  player.CloseAll();
  CHECK(cat().foodCount == 29);
  REQUIRE(player.Tap("season"));
  player.HoldFeedButton(1);
  CHECK(cat().foodCount > 19);  // ten a second at most
  player.HoldFeedButton(5);
  CHECK(cat().foodCount == 0);
  CHECK(cat().level == 2);
  player.Look("season-fed");
  REQUIRE(player.Tap("feedButton"));
  CHECK(player.Reads("hintTitle") == "No fish left!");
  player.Look("season-no-fish");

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

TEST_CASE("the cat is sad until she is fed, and happy from the middle of her levels on") {
  SeasonPlayer player("2027-01-06 08:00:00");
  player.GetTokens(1);
  for (auto [level, mood] : {std::pair{0, "idle_sad"}, {5, "idle_normal"}, {6, "idle_happy"}}) {
    CAPTURE(level);
    player.CloseAll();
    AnimalUserStorage::Get().GetDataOrCreateNew(1, true)->level = level;
    REQUIRE(player.Tap("season"));
    REQUIRE(player.WaitToSee("figurePanel"));
    CHECK(player.Find("figurePanel")->FindBelow<Puppet>()->GetAnimator().StateName() == mood);
  }
}

TEST_CASE("a game that slept through the change of seasons wakes up in the new one") {
  SeasonPlayer player("2027-01-20 07:50:00");
  CHECK(player.Find("season.icon")->Find<Picture>()->GetSprite()->name == "cat-face");
  Time::DriveByHand(Utility::UnixTimeFromText("2027-01-20 08:05:00"));
  player.Wait(2);
  CHECK(player.Find("season.icon")->Find<Picture>()->GetSprite()->name == "christmas-tree");
  player.GetTokens(25);
  player.CloseAll();
  REQUIRE(player.Tap("season"));
  REQUIRE(player.WaitToSee("feedButton"));
  CHECK(CountHands() == 1);
  REQUIRE(player.Tap("feedButton"));
  CHECK(CountHands() == 0);  // he knows now
  player.HoldFeedButton(2);
  CHECK(CountHands() == 1);  // at the first gift
  player.Look("season-first-gift");
  player.HoldFeedButton(3);
  CHECK(RecordOf(2).level == 2);
  player.Look("season-tree");
}
