#include <doctest/doctest.h>

#include "equipment/chests/ChestWidget.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/texts/Localization.h"
#include "hud/buttons/LockedButtonController.h"
#include "services/local/OutsideWorld.h"
#include "shop/offers/KitOfferWindows.h"
#include "shop/offers/ShopOfferController.h"
#include "shop/window/ShopWindow.h"
#include "stories/Player.h"
#include "ui/LocaliztionLabel.h"

using enum TutorialUnlockButtonType;

static double Gems() { return PlayerHelper::Get().MyHardProperty().Get().count; }

TEST_CASE("the player finds an offer in the HUD and buys it; all of it arrives there") {
  Player player;
  player.toleratesErrors = true;  // the store's steps are logged as errors
  auto& record = PlayerUserStorage::Get().GetData();
  record.cityPassed = {1};  // so far that some are offered
  record.cityID = 2;
  CHECK_FALSE(player.Sees("placeHolder"));
  LockedButtonController::Get().OpenButtonSilently(ShopButton);
  player.Wait(2);
  REQUIRE(player.Tap("left.coaster", 1));
  player.Wait(1);
  player.Look("story-offers");
  auto english = player.Reads("placeHolder._name");
  for (bool isEnglish : {false, true}) {
    Utility::language() = isEnglish ? Languages::English : Languages::German;
    LocaliztionLabel::SwitchLang();
    CHECK((player.Reads("placeHolder._name") == english) == isEnglish);
  }
  REQUIRE(player.Tap("placeHolder.icon", 1));
  REQUIRE(player.WaitToSee("manyElementsGO"));
  player.Wait(1);
  OutsideWorld::Get().payment = OutsideWorld::Payment::Pays;
  double before = Gems();
  REQUIRE(player.Tap("buyButton"));
  REQUIRE(WaitFor([] { return !SpecialOfferWindow::Get(); }, 1 / 30.));
  player.Look("story-offer-bought");
  CHECK(Gems() == before + 200);
  CHECK(PlayerHelper::Get().MyHardWithholdProperty().Get() > 0);
  constexpr int kBanquet = 3;
  CHECK(ChestWidget::Get()->GetOpenableCount(kBanquet) == 0);
  player.Wait(6);
  CHECK(PlayerHelper::Get().MyHardWithholdProperty().Get() == 0);
  CHECK(ChestWidget::Get()->GetOpenableCount(kBanquet) == 2);
}

TEST_CASE("whoever is short of gems is offered some, or led to the shop") {
  Player player;
  LockedButtonController::Get().OpenButtonSilently(ShopButton);
  player.Wait(1);
  CHECK_FALSE(PlayerHelper::Get().TryBuy(CurrencyType::Hard, Gems() + 30));
  CHECK_FALSE(PlayerHelper::Get().TryBuy(CurrencyType::Hard, Gems() + 30));  // one window is enough
  REQUIRE(player.WaitToSee("checkoutText"));
  player.Wait(1);
  CHECK(WindowController::Get().CurrentWindowsCount() == 1);
  player.Look("story-missing-gems");
  SUBCASE("to the shop") {
    REQUIRE(player.Tap("toShop"));
    REQUIRE(WaitFor([] { return ShopWindow::Get(); }, 1 / 30.));
    player.Wait(1);
  }
  SUBCASE("to what he lacked them for, once he has bought them") {
    player.toleratesErrors = true;  // the store's steps are logged as errors
    REQUIRE(player.Tap("slotItem.buyButton"));
    player.Wait(5);
    CHECK(PlayerHelper::Get().TryBuy(CurrencyType::Hard, 30));
  }
  CHECK_FALSE(player.Sees("checkoutText"));
}

TEST_CASE("what isn't on sale yet isn't offered, not even after a restart") {
  Player player;
  auto& record = PlayerUserStorage::Get().GetData();
  record.cityPassed = {1};
  record.cityID = 2;
  PlayerUserStorage::Get().UpdateItem(record);
  LockedButtonController::Get().OpenButtonSilently(ShopButton);
  for (bool isAgain : {false, true}) {
    CAPTURE(isAgain);
    if (isAgain) player.KillAndRestart();
    player.Wait(2);
    auto& offers = ShopOfferController::Get().GetActiveOffers();
    CHECK_FALSE(offers.empty());
    for (auto* offer : offers) CHECK_FALSE(ShopOfferController::GetShopSlot(*offer)->DisabledFromAction);
  }
}
