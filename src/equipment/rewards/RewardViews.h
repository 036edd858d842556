// The tiles of the places that show rewards.
#pragma once
#include "engine/animation/Animator.h"
#include "equipment/rewards/RewardStates.h"

class ChestWindowRewardView : public ARewardView {
 public:
  SHARED_FIELDS(ARewardView, currencyRewardState, equipmentRewardState)

 protected:
  void SetView() override;
  Ref<CurrencyRewardView> currencyRewardState;
  Ref<ChestWindowEquipmentRewardView> equipmentRewardState;
};

class ProgressEventChestWindowRewardView : public ChestWindowRewardView {
 public:
  FIELDS(managerCardRewardState)

 private:
  void SetView() override;
  Ref<ChestWindowManagerCardRewardView> managerCardRewardState;
};

// A present on a level of the money box.
class MoneyBoxRewardView : public ARewardView {
 public:
  void InitLevelText(int level);
  void SetLockState(bool isLocked);
  void SetClaimed();
  void SetOnClickAction(std::function<void()> action) { onClick = std::move(action); }
  void ShowOpenAnimation() { animator->SetTrigger("open"); }
  void ShowClaimedAnimation() { animator->SetTrigger("claimed"); }
  void ShowUnlockAnimation() { animator->SetTrigger("unlock"); }
  void OnClick();

  FIELDS(currencyRewardState, chestRewardState, boosterRewardState, skinRewardState, animator, levelText,
         claimGo, lockedGo, claimedGo, borderLockedColor, borderClaimColor)
  OPERATIONS(OnClick)

 private:
  void SetView() override;
  Ref<CurrencySimpleRewardView> currencyRewardState;
  Ref<ChestSimpleRewardView> chestRewardState;
  Ref<BoosterSimpleRewardView> boosterRewardState;
  Ref<SkinSimpleRewardView> skinRewardState;
  Ref<Animator> animator;
  Ref<Text> levelText;
  Ref<Element> claimGo, lockedGo, claimedGo;
  Colour borderLockedColor, borderClaimColor;
  std::function<void()> onClick;
};

// One of a kit's, which can be tapped.
class ASlotRewardView : public ARewardView {
 public:
  void SetOnSlotClick(std::function<void()> action) { _onSlotClick = std::move(action); }
  void OnSlotClick();

 private:
  std::function<void()> _onSlotClick;
};

class OfferWindowSlotRewardView : public ASlotRewardView {
 public:
  FIELDS(currencyRewardState, equipmentRewardState, chestRewardState, managerCardRewardState,
         boosterRewardState)
  OPERATIONS(OnSlotClick)

 private:
  void SetView() override;
  Ref<OfferWindowCurrencyRewardView> currencyRewardState;
  Ref<OfferEquipmentRewardView> equipmentRewardState;
  Ref<ChestRewardView> chestRewardState;
  Ref<OfferWindowManagerCardRewardView> managerCardRewardState;
  Ref<BoosterRewardView> boosterRewardState;
};

class ShopWindowBannerSlotRewardView : public ASlotRewardView {
 public:
  FIELDS(currencyRewardState, equipmentRewardState, chestRewardState, managerCardRewardState,
         boosterRewardState)
  OPERATIONS(OnSlotClick)

 private:
  void SetView() override;
  Ref<ShopWindowBannerSlotCurrencyRewardView> currencyRewardState;
  Ref<OfferEquipmentRewardView> equipmentRewardState;
  Ref<ShopWindowBannerSlotChestRewardView> chestRewardState;
  Ref<ShopWindowBannerSlotManagerCardRewardView> managerCardRewardState;
  Ref<BoosterSimpleRewardView> boosterRewardState;
};

// These tell what the reward is when they are tapped.
class ProgressEventRewardView : public ARewardView {
 public:
  FIELDS(currencyRewardState, equipmentRewardState, boosterRewardView, chestRewardView)

 private:
  void SetView() override;
  Ref<CurrencyNonColorableRewardView> currencyRewardState;
  Ref<ChestWindowEquipmentRewardView> equipmentRewardState;
  Ref<BoosterRewardView> boosterRewardView;
  Ref<ChestRewardView> chestRewardView;
};

class ProgressEventStageRewardView : public ARewardView {
 public:
  void SetCompleted();
  void SetDefaultColors();
  FIELDS(currencyRewardState, boosterRewardState, chestRewardState, equipmentRewardState, canvasGroup,
         completedColor, defaultColor, alphaRewardCompleted, alphaRewardNotCompleted)

 private:
  void SetView() override;
  Ref<ProgressEventStageCurrencyRewardView> currencyRewardState;
  Ref<ProgressEventStageBoosterRewardView> boosterRewardState;
  Ref<ProgressEventStageChestRewardView> chestRewardState;
  Ref<ProgressEventStageEquipmentRewardView> equipmentRewardState;
  Ref<Element> canvasGroup;
  Colour completedColor, defaultColor;
  float alphaRewardCompleted = 1, alphaRewardNotCompleted = 1;
};

class SecondaryEventProgressRewardView : public ARewardView {
 public:
  FIELDS(currencyState, chestState, boosterState, equipmentState)

 private:
  void SetView() override;
  Ref<CurrencySimpleRewardView> currencyState;
  Ref<ChestSimpleRewardView> chestState;
  Ref<BoosterSimpleRewardView> boosterState;
  Ref<SecondaryEventEquipmentRewardView> equipmentState;
};

class SimpleRewardView : public ARewardView {
 public:
  FIELDS(currencyState, chestState, boosterState)

 private:
  void SetView() override;
  Ref<CurrencySimpleRewardView> currencyState;
  Ref<ChestSimpleRewardView> chestState;
  Ref<BoosterSimpleRewardView> boosterState;
};
