#include "season/BattlePassRewardView.h"

#include "engine/animation/Animator.h"

COMPONENT(BattlePassBuyPremiumRewardView)
COMPONENT(BattlePassRewardView)

void BattlePassBuyPremiumRewardView::SetView() {
  auto outline = outlineImage->tint, background = innerBackgroundImage->tint;
  Show<CurrencyReward>(currencyState) || Show<EquipmentReward>(equipmentState) ||
      Show<ChestReward>(chestState) || Show<BoosterReward>(boosterState) || Show<SkinReward>(skinState);
  InitBackground(outline, background);
}

void BattlePassRewardView::SetState(bool isAvailable, bool isLocked, bool isClaimed) {
  locked->SetActive(isAvailable && isLocked);
  claim->SetActive(isAvailable && !isLocked && !isClaimed);
  claimed->SetActive(isAvailable && !isLocked && isClaimed);
}

void BattlePassRewardView::Play(std::string_view trigger) { Animator::Of(Owner()).SetTrigger(trigger); }
