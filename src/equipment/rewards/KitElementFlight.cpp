#include "equipment/rewards/KitElementFlight.h"

#include "engine/ui/CentreOf.h"
#include "equipment/chests/FlyingChestAnimation.h"
#include "game/chests/ChestHelper.h"
#include "game/chests/ChestStorage.h"
#include "game/chests/ChestsOfHud.h"
#include "game/money/CurrencyFlights.h"
#include "game/rewards/KitElementSprite.h"
#include "game/rewards/ShopKitStorage.h"
#include "hud/HUD.h"
#include "hud/buttons/LockedButton.h"
#include "hud/buttons/LockedButtonController.h"

// The chest that was given may be a later one of its line.
static void FlyChests(const ShopKitElement& element, Vector2 from) {
  auto* chest = ChestStorage::Get().GetObjectByID(element.rewardId, true);
  if (!chest) return;
  int reached = ChestHelper::GetLastChestIndex(chest, false)->id;
  ChestsOfHud::Get().WithholdChest(reached, element.count);
  FlyingChestAnimation::Play(reached, element.count, from, Utility::GetKitElementSprite(element));
}

static void FlyTo(const Element* place, const ShopKitElement& element, Vector2 from, int pieces) {
  if (!place || !place->IsActiveInTree() || !HUD::Get()) return;
  HUD::Get()->CreateCurrencyTakeAnimation(from, CentreOf(*place), pieces,
                                          Utility::GetKitElementSprite(element), {});
}

static const Element* ButtonOf(TutorialUnlockButtonType type) {
  auto& buttons = LockedButtonController::Get().GetButtons(type);
  return buttons.empty() ? nullptr : static_cast<Element*>(&buttons.front()->Owner());
}

static const Element* BoostsButton() {
  auto* view = HUDView::Get();
  return view && view->boostWindowPanel ? &*view->boostWindowPanel : nullptr;
}

// Beside the coins stands what boosts make of the income.
static const Element* Coins() {
  auto* coins = HUDView::Get() ? HUDView::Get()->currencyWidgets->SoftWidget() : nullptr;
  return coins ? static_cast<Element*>(&coins->Owner()) : nullptr;
}

void LetKitElementFly(const ShopKitElement& element, Vector2 from) {
  auto flyMoney = [&](CurrencyType type) {
    CurrencyFlights::Get().CreateCurrencyTakeAnimation(type, element.count, from);
  };
  switch (element.rewardType) {
    case KitElementType::Chest:
      return FlyChests(element, from);
    case KitElementType::Hard:
      return flyMoney(CurrencyType::Hard);
    case KitElementType::EventToken:
      return flyMoney(CurrencyType::EventToken);
    case KitElementType::AdTicket:
      return flyMoney(CurrencyType::AdTicket);
    case KitElementType::BoostWindowAccumulatedX2Revenue:
    case KitElementType::BoostWindowAccumulatedX5Revenue:
    case KitElementType::BoostWindowAccumulatedSkipTime:
      return FlyTo(BoostsButton(), element, from, element.count);
    case KitElementType::ProgressEventCard:
      return FlyTo(ButtonOf(TutorialUnlockButtonType::Managers), element, from, element.count);
    case KitElementType::Clothes:
      return FlyTo(ButtonOf(TutorialUnlockButtonType::WearWindowButton), element, from, 1);
    case KitElementType::AdBoostTime:
    case KitElementType::AdditionalMultiplierBonus:
      return FlyTo(Coins(), element, from, 1);
    default:
      return;
  }
}
