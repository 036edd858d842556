#include <doctest/doctest.h>

#include "services/Services.h"
#include "stories/Player.h"

TEST_CASE("an advertisement covers the game, and nothing behind it can be tapped") {
  Player player;
  Advertising::Get().Start().Forget();
  player.Wait(1);
  Advertising::Get().Load(AdFormat::Rewarded, "unit");
  player.Wait(3);
  Advertising::Get().Show("unit", "").Forget();
  player.Wait(1);
  player.Look("story-advertisement");
  CHECK(player.Reads("words").starts_with("Advertisement by "));
  CHECK_FALSE(player.Tap("dock.myLockedButton", 1));
  player.Wait(5);
  CHECK_FALSE(player.Sees("words"));
  bool isTapped = false;
  CHECK(WaitFor([&] { return isTapped = isTapped || player.Tap("dock.myLockedButton", 1); }, 1 / 30.));
}
