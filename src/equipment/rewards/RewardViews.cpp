#include "equipment/rewards/RewardViews.h"

#include "game/texts/Localization.h"

COMPONENT(ChestWindowRewardView)
COMPONENT(ProgressEventChestWindowRewardView)
COMPONENT(MoneyBoxRewardView)
COMPONENT(OfferWindowSlotRewardView)
COMPONENT(ShopWindowBannerSlotRewardView)
COMPONENT(ProgressEventRewardView)
COMPONENT(ProgressEventStageRewardView)
COMPONENT(SecondaryEventProgressRewardView)
COMPONENT(SimpleRewardView)

void ChestWindowRewardView::SetView() {
  Show<CurrencyReward>(currencyRewardState) || Show<EquipmentReward>(equipmentRewardState);
}
void ProgressEventChestWindowRewardView::SetView() {
  Show<CurrencyReward>(currencyRewardState) || Show<ManagerCardReward>(managerCardRewardState);
}
void OfferWindowSlotRewardView::SetView() {
  Show<CurrencyReward>(currencyRewardState) || Show<EquipmentReward>(equipmentRewardState) ||
      Show<ChestReward>(chestRewardState) || Show<ManagerCardReward>(managerCardRewardState) ||
      Show<BoosterReward>(boosterRewardState);
}
void ShopWindowBannerSlotRewardView::SetView() {
  Show<CurrencyReward>(currencyRewardState) || Show<EquipmentReward>(equipmentRewardState) ||
      Show<ChestReward>(chestRewardState) || Show<ManagerCardReward>(managerCardRewardState) ||
      Show<BoosterReward>(boosterRewardState);
}
void ProgressEventRewardView::SetView() {
  Show<CurrencyReward>(currencyRewardState) || Show<EquipmentReward>(equipmentRewardState) ||
      Show<BoosterReward>(boosterRewardView) || Show<ChestReward>(chestRewardView);
}
void SecondaryEventProgressRewardView::SetView() {
  Show<CurrencyReward>(currencyState) || Show<BoosterReward>(boosterState) || Show<ChestReward>(chestState) ||
      Show<EquipmentReward>(equipmentState);
}
void SimpleRewardView::SetView() {
  Show<CurrencyReward>(currencyState) || Show<BoosterReward>(boosterState) || Show<ChestReward>(chestState);
}

void ASlotRewardView::OnSlotClick() {
  if (_onSlotClick) _onSlotClick();
}

void MoneyBoxRewardView::SetView() {
  claimedGo->SetActive(false);
  Show<CurrencyReward>(currencyRewardState) || Show<ChestReward>(chestRewardState) ||
      Show<BoosterReward>(boosterRewardState) || Show<SkinReward>(skinRewardState);
}
void MoneyBoxRewardView::InitLevelText(int level) {
  levelText->SetText(Utility::Translate(2, {std::to_string(level)}));
}
void MoneyBoxRewardView::SetLockState(bool isLocked) {
  claimGo->SetActive(!isLocked);
  lockedGo->SetActive(isLocked);
  InitBackground(isLocked ? borderLockedColor : borderClaimColor, {1, 1, 1, 1});
}
void MoneyBoxRewardView::SetClaimed() {
  claimedGo->SetActive(true);
  claimGo->SetActive(false);
}
void MoneyBoxRewardView::OnClick() {
  if (onClick) onClick();
}

void ProgressEventStageRewardView::SetView() {
  Show<CurrencyReward>(currencyRewardState) || Show<EquipmentReward>(equipmentRewardState) ||
      Show<BoosterReward>(boosterRewardState) || Show<ChestReward>(chestRewardState);
}
void ProgressEventStageRewardView::SetCompleted() {
  if (dynamic_cast<EquipmentReward*>(Reward().get())) {
    equipmentRewardState->SetCompletedColors(*this);
  } else if (Reward()) {
    InitBackground(completedColor, completedColor);
  }
  canvasGroup->alpha = alphaRewardCompleted;
}
void ProgressEventStageRewardView::SetDefaultColors() {
  if (auto* item = dynamic_cast<EquipmentReward*>(Reward().get())) {
    equipmentRewardState->SetDefaultColors(*item, *this);
  } else if (Reward()) {
    InitBackground(defaultColor, defaultColor);
  }
  canvasGroup->alpha = alphaRewardNotCompleted;
}
