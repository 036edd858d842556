// A prize of a seasonal event: locked, ready or taken, and the way to get it. The steps of the ladder and the
// gifts differ in what they show of it.
#pragma once
#include "advertising/AdButton.h"
#include "engine/animation/Animator.h"
#include "equipment/rewards/RewardViews.h"
#include "shop/slots/ShopBuyButton.h"
#include "ui/ClaimButton.h"

class ASecondaryEventWindow;
class FillingEvent;
struct SecondaryEventRewardData;

// Taken for nothing or tokens, bought with gems or cash, or earned with a video: one button shows. Closed, it
// says why.
class SecondaryEventRewardButtons : public Component {
 public:
  void Init(ASecondaryEventWindow& window, const SecondaryEventRewardData& reward);

  FIELDS(showsLock, claimButton, claimPriceIcon, claimText, hardButton, hardBack, hardPrice, hardSprite,
         inactiveSprite, shopBuyButton, adButton)
  OPERATIONS(BuyWithHard, BuySlot)

 private:
  void InitClaimButton(bool isOpen);
  void InitAdButton(bool isOpen);
  void BuyWithHard();
  void BuySlot();

  bool showsLock = true;
  Ref<ClaimButton> claimButton;
  Ref<Picture> claimPriceIcon, hardBack;
  Ref<Element> hardButton, claimText;
  Ref<Text> hardPrice;
  SpriteRef hardSprite, inactiveSprite;
  Ref<ShopBuyButton> shopBuyButton;
  Ref<AdButton> adButton;
  Ref<ASecondaryEventWindow> window;
  const SecondaryEventRewardData* reward = nullptr;
};

class SecondaryEventRewardSlot : public Component {
 public:
  void Init(ASecondaryEventWindow& window, const SecondaryEventRewardData& reward);
  virtual void UpdateUI();

  SHARED_FIELDS(Component, _inActiveState, _activeState, _claimedState, levelIcon, activeMask, levelText,
                disabledLevelTextColor, enabledLevelTextColor, buttons)

 protected:
  enum class State { Inactive, Active, Claimed };
  virtual void ShowContents(const std::vector<RewardRef>& contents) = 0;
  const FillingEvent& Event() const;
  State GetState() const;

  Ref<ASecondaryEventWindow> window;
  const SecondaryEventRewardData* reward = nullptr;

 private:
  Ref<Element> _inActiveState, _activeState, _claimedState, activeMask;
  Ref<Picture> levelIcon;
  Ref<Text> levelText;
  Colour disabledLevelTextColor, enabledLevelTextColor;
  Ref<SecondaryEventRewardButtons> buttons;
};

class SecondaryEventProgressRewardSlot : public SecondaryEventRewardSlot {
 public:
  void UpdateUI() override;

  FIELDS(stateAnimator, rewardsContainer, rewardViewPrefab)

 private:
  void ShowContents(const std::vector<RewardRef>& contents) override;

  Ref<Animator> stateAnimator;
  Ref<Element> rewardsContainer;
  std::string rewardViewPrefab;
  std::optional<State> _previousState;
};

class SecondaryEventGiftRewardSlot : public SecondaryEventRewardSlot {
 public:
  void UpdateUI() override;

  FIELDS(rewardGroup, rewardView, pin)

 private:
  void ShowContents(const std::vector<RewardRef>& contents) override;
  bool CanBePaid() const;

  Ref<Element> rewardGroup, pin;
  Ref<SimpleRewardView> rewardView;
};
