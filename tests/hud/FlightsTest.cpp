// Money that flies to its balance.
#include <doctest/doctest.h>

#include "engine/ui/CentreOf.h"
#include "engine/ui/ScreenRoot.h"
#include "game/level/LevelHelper.h"
#include "hud/CurrencyTakeAnimation.h"
#include "hud/TestHud.h"

static Element& FlightOf(TestHud& hud, double coins, Vector2 from) {
  HUD::Get()->CreateCurrencyTakeAnimation(from, coins, CurrencyType::Soft, {}, true);
  hud.Wait(0.6);
  std::vector<CurrencyTakeAnimation*> flights;
  hud.Root().CollectBelow(flights);
  REQUIRE_FALSE(flights.empty());
  return ElementOf(*flights.back());
}

TEST_CASE("money from the screen's edge sets out where it can be seen; a small sum makes a small ring") {
  TestHud hud;
  LevelHelper::Get().AddMoney(10000);
  auto screen = ScreenRoot::Get().Size();
  auto& large = FlightOf(hud, 5000, screen);
  Vector2 place = CentreOf(large);
  CHECK(place.x + large.Size().x / 2 <= screen.x);
  CHECK(place.y + large.Size().y / 2 <= screen.y);
  CHECK(large.Scale().x == 1);
  CHECK(FlightOf(hud, 20, {}).Scale().x < .6f);
}
