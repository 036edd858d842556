// Sell what is in the money box: one for the box that stays, one for the box that grows.
#pragma once
#include "equipment/rewards/RewardViews.h"
#include "shop/MoneyBoxController.h"
#include "shop/slots/ShopBuyButton.h"
#include "ui/GameWindow.h"

class AMoneyBoxOfferWindow : public BaseWindow {
 public:
  WindowType windowType() const override { return WindowType::WindowMode; }

  SHARED_FIELDS(BaseWindow, currCount, buyButtonPanel, buyButton, iconRectTransform)
  SHARED_OPERATIONS(BaseWindow, OnBuyClick, OnInfoClick)

 protected:
  void PreInit() override;
  virtual void OnLevelChanged();
  virtual void OnPurchaseComplete() {}

 private:
  void OnBuyClick();
  void OnInfoClick() { MoneyBoxController::Get().ShowInfoWindow(); }

  Ref<Text> currCount;
  Ref<Element> buyButtonPanel;
  Ref<ShopBuyButton> buyButton;
  Ref<Element> iconRectTransform;  // from where the gems fly
};

class MoneyBoxOfferWindow : public GameWindow<MoneyBoxOfferWindow, AMoneyBoxOfferWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }

 private:
  void OnPurchaseComplete() override { Hide(); }
};

class MoneyBoxLevelsOfferWindow : public GameWindow<MoneyBoxLevelsOfferWindow, AMoneyBoxOfferWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }

  FIELDS(maxBubble, hardBubble, nextLevelBlock, nextLevelRewardText, rewardsBlock, rewardsContainer,
         rewardView, bottomCrystals)

 private:
  void PreInit() override;
  void OnLevelChanged() override;
  void InitRewardsBlock();
  void ShowReward(const MoneyBoxRewardInfo& info, MoneyBoxRewardView& view);

  Ref<Element> maxBubble, hardBubble, nextLevelBlock, rewardsBlock, rewardsContainer, bottomCrystals;
  Ref<Text> nextLevelRewardText;
  std::string rewardView;
};
