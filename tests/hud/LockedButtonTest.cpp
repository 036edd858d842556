#include <doctest/doctest.h>

#include "app/StartupInstaller.h"
#include "engine/input/Touches.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "hud/buttons/HidedButton.h"
#include "hud/buttons/LeaderBoardButton.h"
#include "hud/buttons/LockedButton.h"
#include "hud/buttons/LockedButtonController.h"
#include "level/TestRestaurant.h"

using enum TutorialUnlockButtonType;

namespace {

// A shop and an outfit button of the dock, and a coaster for offers.
struct Buttons {
  Buttons() : restaurant(2, false) {
    StartupInstaller::InstallBindings(Scene::Get().Services());
    Templates::Get().Add("shop", "dockButton shopping-cart ShopButton \"Shop\"");
    Templates::Get().Add("outfit", "dockButton billed-cap WearWindowButton \"Outfit\"");
    Templates::Get().Add("offers", "coasterButton wrapped-gift type=ShopButton \"Offers\"");
    for (auto* name : {"shop", "outfit"})
      made.push_back(Templates::Get().Create<LockedButton>(name, ScreenRoot::Get()));
    offers = Templates::Get().Create("offers", ScreenRoot::Get());
  }
  LockedButton& shop() { return *made[0]; }
  LockedButton& outfit() { return *made[1]; }

  TestRestaurant restaurant;
  LockedButtonController& controller = LockedButtonController::Get();
  std::vector<Ref<LockedButton>> made;
  Ref<Element> offers;
};

}  // namespace

TEST_CASE("a locked button says when it opens, until something else is touched") {
  Buttons buttons;
  CHECK(buttons.shop().TryClick());
  for (auto type : {ShopButton, WearWindowButton}) buttons.controller.LockButton(type);
  CHECK(buttons.offers->alpha == 0);
  CHECK(buttons.shop()._lockLevel->GetText() == "1-2");

  CHECK_FALSE(buttons.shop().TryClick());
  CHECK(buttons.shop()._soonText->GetText() == "Soon, right here in restaurant 1-2");
  CHECK_FALSE(buttons.outfit().TryClick());
  CHECK(buttons.outfit()._soonText->GetText() == "Opens in restaurant 1-3");
  CHECK(buttons.outfit()._soonGo->IsActive());
  CHECK_FALSE(buttons.shop()._soonGo->IsActive());
  Touches::Get().Press(0, {5, 5});
  CHECK_FALSE(buttons.outfit()._soonGo->IsActive());
}

TEST_CASE("a button opens before the eyes of the player, or at once if it is hidden meanwhile") {
  for (bool isHidden : {false, true}) {
    CAPTURE(isHidden);
    Buttons buttons;
    buttons.restaurant.Wait(0.1);
    buttons.controller.LockButton(ShopButton);
    std::vector<TutorialUnlockButtonType> unlocked;
    Subscriber listener;
    buttons.controller.OnUnlock.Subscribe(&listener, [&](auto type) { unlocked.push_back(type); });
    buttons.controller.OpenButtonWithAnimation(ShopButton);
    CHECK(unlocked == std::vector{ShopButton});
    CHECK(buttons.shop().TryClick());
    CHECK_FALSE(buttons.shop().IsUnlocked());
    CHECK(buttons.offers->alpha == 1);
    if (isHidden) {
      buttons.shop().Owner().SetActive(false);
      buttons.shop().Owner().SetActive(true);
    } else {
      buttons.restaurant.Wait(1);
    }
    CHECK(buttons.shop().IsUnlocked());
    CHECK_FALSE(buttons.shop().lockedState->IsActive());
  }
}

TEST_CASE("the ranking opens with the first thousand coins") {
  Buttons buttons;
  auto& coins = LevelHelper::Get();
  coins.SpendMoney(coins.MyCurrencyProperty().Get());
  coins.AddMoney(999);
  Templates::Get().Add("ranking",
                       "dockButton trophy LeaderBoard \"Ranking\" press=Click\n  LeaderBoardButton");
  auto& button = *Templates::Get().Create<LeaderBoardButton>("ranking", ScreenRoot::Get());
  auto& lock = *button.Owner().Find<LockedButton>();
  button.CheckButtonLock();
  PlayerHelper::Get().AddMoney(CurrencyType::Hard, 5000, "gift");
  CHECK_FALSE(lock.TryClick());
  CHECK(lock._soonText->GetText().find("1000") != std::string::npos);
  coins.AddMoney(1);
  CHECK(lock.TryClick());
  CHECK_FALSE(lock.IsUnlocked());  // it opens before the player's eyes
  button.CheckButtonLock();
  CHECK(lock.IsUnlockedOrUnlocking());
}
