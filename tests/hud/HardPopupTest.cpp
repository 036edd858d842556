#include <doctest/doctest.h>

#include "hud/HardPopupWindow.h"
#include "hud/TestHud.h"
#include "hud/bubbles/HardPopupTimerBubble.h"

static HardPopup* Gems() { return Scene::Get().Root().FindBelow<HardPopup>(); }
static double Balance() { return PlayerHelper::Get().GetMyMoney(CurrencyType::Hard)->count; }

TEST_CASE("gems float over a new bench for a while") {
  TestHud hud(2);
  hud.Build(0, 1);
  hud.Wait(5);
  REQUIRE(Gems());
  auto* timer = hud.Root().FindBelow<HardPopupTimerBubble>();
  REQUIRE(timer);
  CHECK(timer->_fill->fill == doctest::Approx(2 / 3.).epsilon(.02));

  SUBCASE("then they go, and no other box brings any") {
    hud.Wait(10.1);
    CHECK_FALSE(Gems());
    hud.Build(0, 10);
    CHECK_FALSE(Gems());
  }
  SUBCASE("a tap offers them for an advertisement") {
    Gems()->OnClick();
    REQUIRE(WaitFor([] { return HardPopupWindow::Get() != nullptr; }, 0.01));
    CHECK_FALSE(Gems());
    CHECK(Balance() == 0);
    hud.Wait(16);
    CHECK_FALSE(HardPopupWindow::Get());
  }
  SUBCASE("who has bought off advertisements has them at once") {
    PlayerUserStorage::Get().GetData().isAdSkipped = true;
    Gems()->OnClick();
    CHECK(Balance() == 1);
  }
}

TEST_CASE("no gems come in the first restaurant") {
  TestHud hud(1);
  hud.Build(0, 1);
  CHECK_FALSE(Gems());
}
