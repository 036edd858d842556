#include "equipment/chests/ChestThreeChestWindowButton.h"

#include <cmath>

#include "app/InfoController.h"
#include "engine/ui/CentreOf.h"
#include "equipment/chests/ThreeChestWindow.h"
#include "game/base/RandomHelper.h"
#include "game/base/ServerTime.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/chests/ThreeChestStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/StatHelper.h"
#include "game/restaurants/LevelHelper.h"
#include "game/rewards/Prizes.h"
#include "hud/CurrencyWidget.h"
#include "sound/SoundsManager.h"

COMPONENT(ChestThreeChestWindowButton)

void ChestThreeChestWindowButton::Init(ThreeChestData& data) {
  _data = &data;
  _rewardButton->isInteractable = false;
  animator->SetTrigger("show");
}

void ChestThreeChestWindowButton::Click(bool force) {
  if (_clicked || (!force && !_clickable)) return;
  _clicked = true;
  _clickable = _chestButton->isTouchable = false;
  auto* drawn = RandomWeightedHelper::GetWeightedRandomElement(_data->elements);
  if (!drawn) return;
  _selectedElement = &drawn->reward;
  slot->Init(*_selectedElement);
  Give();
  animator->SetTrigger("open");
  SoundsManager::Get().PlayOneShotUI(AudioClips::GIFT_BOX_OPEN);
  if (!force && ThreeChestWindow::Get()) ThreeChestWindow::Get()->Click(*this);
}

void ChestThreeChestWindowButton::Give() {
  auto& element = *_selectedElement;
  switch (element.rewardType) {
    case KitElementType::SkipTime:
      return GiveSkippedTime();
    case KitElementType::AdBoostTime:
      return GiveBoost();
    case KitElementType::AdditionalMultiplierBonus:
      if (element.rewardId != 4) return GiveBoost();
      break;
    case KitElementType::Hard:
      withheld.Add(CurrencyType::Hard, element.count);
      PlayerHelper::Get().AddMoney(CurrencyType::Hard, element.count, "ThreeChest");
      return StatHelper::SendGetHardStat("three_chest", element.count);
    case KitElementType::EventToken:
      withheld.Add(CurrencyType::EventToken, element.count);
      break;
    default:
      break;
  }
  Prizes::Grant(element, {.placement = "ThreeChest"});
}

void ChestThreeChestWindowButton::GiveSkippedTime() {
  _skipMoney = std::floor(LevelHelper::Get().GetMoneyForTime(_selectedElement->count));
  LevelHelper::Get().AddMoney(_skipMoney);
  withheld.Add(CurrencyType::Soft, _skipMoney);
  slot->ShowMoney(_skipMoney);
}

void ChestThreeChestWindowButton::RecalculateSkipTime() {
  if (!_selectedElement || _selectedElement->rewardType != KitElementType::SkipTime) return;
  withheld.Release();
  DBHelper::AllOrNothing([&] {
    LevelHelper::Get().SpendMoney(_skipMoney);
    GiveSkippedTime();
  });
}

// A boost that begins now still flies to the HUD; one that runs only gets longer.
void ChestThreeChestWindowButton::GiveBoost() {
  struct Boost {
    int (BoostUserStorage::*end)();
    void (BoostUserStorage::*setEnd)(int);
    float multiplier;
  };
  using B = BoostUserStorage;
  auto& element = *_selectedElement;
  Boost boost{&B::GetAdditionalX2AdBonusTime, &B::SetAdditionalX2BonusTime, 2};
  if (element.rewardType == KitElementType::AdBoostTime) {
    boost = {&B::GetAdBonusTime, &B::SetAdBonusTime, 2};
  } else if (element.rewardId == 5) {
    boost = {&B::GetAdditionalX5AdBonusTime, &B::SetAdditionalX5BonusTime, 5};
  }
  auto& boosts = B::Get();
  int now = Utility::GetUnixTime(), end = (boosts.*boost.end)();
  if (end <= now) {
    _boosterCount += boost.multiplier;
    CurrencyWidget::MultiplierWithhold() += boost.multiplier;
  }
  (boosts.*boost.setEnd)(std::max(now, end) + element.count);
}

void ChestThreeChestWindowButton::OnCardShowed() {
  withheld.FlyToHud(CentreOf(static_cast<Element&>(slot->Owner())));
  ReleaseWithheld();
  _rewardButton->isInteractable = true;
  OnCardShown.Raise();
}

void ChestThreeChestWindowButton::ReleaseWithheld() {
  withheld.Release();
  CurrencyWidget::MultiplierWithhold() -= std::exchange(_boosterCount, 0.f);
}

void ChestThreeChestWindowButton::OnRewardClick() {
  if (_selectedElement) InfoController::Show(*_selectedElement);
}
