#include "equipment/rewards/KitElementFlight.h"

#include "engine/ui/CentreOf.h"
#include "engine/ui/ScreenRoot.h"
#include "equipment/chests/FlyingChestAnimation.h"
#include "game/chests/ChestHelper.h"
#include "game/chests/ChestStorage.h"
#include "game/chests/ChestsOfHud.h"
#include "game/money/CurrencyFlights.h"
#include "game/prizes/ShopKitStorage.h"
#include "game/rewards/KitElementSprite.h"
#include "game/rewards/SOStorages.h"
#include "hud/HUD.h"
#include "level/LevelController.h"
#include "modules/content_management/LocalContentTools.h"

// The chest that was given may be a later one of its line.
static void FlyChests(const ShopKitElement& element, Vector2 from) {
  auto* chest = ChestStorage::Get().GetObjectByID(element.rewardId, true);
  if (!chest) return;
  int reached = ChestHelper::GetLastChestIndex(chest, false)->id;
  ChestsOfHud::Get().WithholdChest(reached, element.count);
  FlyingChestAnimation::Play(reached, element.count, from, Utility::GetKitElementSprite(element));
}

static const Element* BoostsButton() {
  auto* view = HUDView::Get();
  return view && view->boostWindowPanel ? &*view->boostWindowPanel : nullptr;
}

// Beside the coins stands what boosts make of the income.
static const Element* Coins() {
  auto* coins = HUDView::Get() ? HUDView::Get()->currencyWidgets->SoftWidget() : nullptr;
  return coins ? &ElementOf(*coins) : nullptr;
}

void LetKitElementFly(const ShopKitElement& element, Vector2 from) {
  auto flyTo = [&](auto place, int pieces) {
    if (auto* hud = HUD::Get()) hud->LetFlyTo(place, from, pieces, Utility::GetKitElementSprite(element));
  };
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
      return flyTo(BoostsButton(), element.count);
    case KitElementType::ProgressEventCard:
      return flyTo(TutorialUnlockButtonType::Managers, element.count);
    case KitElementType::Clothes:
      return flyTo(TutorialUnlockButtonType::WearWindowButton, 1);
    case KitElementType::AdBoostTime:
    case KitElementType::AdditionalMultiplierBonus:
      return flyTo(Coins(), 1);
    default:
      return;
  }
}

void LetRewardFly(const RewardData& reward, Vector2 from) {
  using enum KitElementType;
  int count = int(reward.count);
  if (auto* money = dynamic_cast<const CurrencyReward*>(&reward))
    CurrencyFlights::Get().CreateCurrencyTakeAnimation(money->type, money->count, from);
  if (auto* chest = dynamic_cast<const ChestReward*>(&reward))
    LetKitElementFly({.rewardType = Chest, .count = count, .rewardId = chest->id}, from);
  if (auto* garment = dynamic_cast<const EquipmentReward*>(&reward))
    LetKitElementFly({.rewardType = Clothes, .rewardId = garment->equipmentId, .rewardGrade = garment->grade},
                     from);
  auto* boost = dynamic_cast<const BoosterReward*>(&reward);
  if (auto* hud = HUD::Get(); hud && boost)
    hud->LetFlyTo(BoostsButton(), from, count,
                  SOStorages::Get()->rewardViewStorage.GetBoosterIcon(boost->type));
}

void LetDoubledIncomeFly(std::function<void()> land) {
  auto* button = BoostsButton();
  auto* coins = HUDView::Get() ? HUDView::Get()->currencyWidgets->SoftWidget() : nullptr;
  if (!button || !coins) return land();
  auto icon = LocalContentTools::Get().GetSpriteSync(LevelController::Get().LevelContentConsumer(),
                                                     "ic_bonusGold_x2_512");
  Vector2 middle = ScreenRoot::Get().Size() * .5f, end = coins->GetIconPosition();
  auto flyOn = [=] {
    HUD::Get()->CreateCurrencyTakeAnimation(middle, end, 1, icon, land, {.useAlternativeFly = true});
  };
  HUD::Get()->CreateCurrencyTakeAnimation(CentreOf(*button), middle, 1, icon, flyOn,
                                          {.playShowAnim = "ShowAnimLong", .useAlternativeFly = true});
}
