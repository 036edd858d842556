// The player finds the shop in the dock and buys in it.
#include <doctest/doctest.h>

#include "engine/ui/FindElements.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Tap.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "hud/buttons/LockedButtonController.h"
#include "services/local/OutsideWorld.h"
#include "shop/ShopController.h"
#include "shop/subscription/SubscriptionWindowButton.h"
#include "shop/window/ShopWindow.h"
#include "stories/Player.h"

TEST_CASE("gems come for money, once, and stay") {
  Player player;
  player.toleratesErrors = true;  // the store's steps are logged as errors
  auto gems = [] { return PlayerHelper::Get().MyHardProperty().Get().count; };
  OutsideWorld::Get().payment = OutsideWorld::Payment::Pays;
  LockedButtonController::Get().OpenButtonSilently(TutorialUnlockButtonType::ShopButton);
  REQUIRE(player.Tap("dock.myLockedButton", 1));
  REQUIRE(player.WaitToSee("pinned"));
  player.Wait(1);
  player.Look("shop-top");

  ShopWindow::Get()->ScrollToShopSlot(ShopWindow::HardSlotId());
  player.Wait(1.5);
  player.Look("shop-gems");
  auto* slot = ShopWindow::Get()->GetSlotItemByShopSlotId(ShopWindow::HardSlotId());
  REQUIRE(slot);
  const double before = gems(), bought = slot->SlotData()->rewardCount;
  auto* button = FindElements(ElementOf(*slot), "buyButton").at(0);
  for (int i = 0; i < 2; ++i) CHECK(Tap(*button));  // the finger trembled
  player.Wait(5);
  player.Look("shop-bought");
  CHECK(gems() == before + bought);
  player.Wait(5);
  auto save = Json::parse(player.backend.Received("save").back()["Payload"]["save"].get<std::string>());
  // Another device may be the next.
  CHECK(save["playerUserStorage"]["baseUserData"][0]["myCurrency"]["count"] == before + bought);

  ShopWindow::Get()->ScrollToShopSlot(20);
  player.Wait(1.5);
  player.Look("shop-end");
  player.Tap("closeButton");
  player.Wait(1);
  CHECK_FALSE(ShopWindow::Get());
  CurrencyOffers::Get().ShowShop(CurrencyType::Hard);
  REQUIRE(player.WaitToSee("pinned"));
  player.Wait(1);
  CHECK(player.Reads("pinned") == "Gems");
  player.KillAndRestart();
  CHECK(gems() == before + bought);
}

TEST_CASE("premium goes on where it isn't sold") {
  constexpr int kPremium = 31;
  for (bool isBought : {false, true}) {
    Player player;
    player.toleratesErrors = true;  // the store's steps are logged as errors
    OutsideWorld::Get().payment = OutsideWorld::Payment::Pays;
    if (isBought) ShopController::Get().BuyShopItem(*ShopSlotDataStorage::Get().GetObjectByID(kPremium));
    player.Wait(6);
    player.backend.Behave("get_save", {.answer = R"({"country": "ru"})"});
    player.KillAndRestart();
    CHECK(ScreenRoot::Get().FindBelow<SubscriptionWindowButton>()->Owner().IsActive() == isBought);
  }
}
