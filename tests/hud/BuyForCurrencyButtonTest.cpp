#include <doctest/doctest.h>

#include "app/StartupInstaller.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"
#include "game/money/PlayerHelper.h"
#include "hud/buttons/BuyForCurrencyButton.h"
#include "hud/buttons/LockedButtonController.h"
#include "level/TestRestaurant.h"

using enum CurrencyType;

TEST_CASE("a price says what it costs, and whether it can be paid") {
  TestRestaurant restaurant(1, false);
  StartupInstaller::InstallBindings(Scene::Get().Services());
  PlayerHelper::Get().Init();
  auto& templates = Templates::Get();
  templates.Add("price", "priceButton \"Buy\"");
  templates.Add("shop", "dockButton shopping-cart ShopButton \"Shop\"");
  auto& button = *templates.Create<BuyForCurrencyButton>("price", ScreenRoot::Get());
  templates.Create("shop", ScreenRoot::Get());

  button.Init(Soft, 0);
  CHECK(button.count->GetText() == "Free");
  CHECK_FALSE(button.currencyIcon->Owner().IsActive());
  button.Init(Soft, 1230000);
  CHECK(button.count->GetText() == "1.23b");
  button.Init(Hard, 1200, 2, button.hardSprite);
  CHECK(button.count->GetText() == "2/1");

  button.Init(Hard, 1200);
  CHECK(button.count->GetText() == "1200");
  for (bool isShopOpen : {false, true}) {  // where gems can be bought
    auto& locks = LockedButtonController::Get();
    isShopOpen ? locks.OpenButtonSilently(TutorialUnlockButtonType::ShopButton)
               : locks.LockButton(TutorialUnlockButtonType::ShopButton);
    button.SetActiveState();
    CHECK(button.GetButton().IsInteractable() == isShopOpen);
    CHECK(button.IsInactive() == !isShopOpen);
  }
  button.SetInactiveState(true);
  CHECK(button.GetButton().IsInteractable());
  button.SetMaxState();
  CHECK(button.count->GetText() == "MAX");
  CHECK_FALSE(button.GetButton().IsInteractable());
}
