// Sells the subscription, and keeps its daily presents until the player takes them. After its end he has to
// take what is left before the window closes.
#pragma once
#include "shop/slots/ShopBuyButton.h"
#include "shop/subscription/SubscriptionSlot.h"
#include "ui/GameWindow.h"

class SubscriptionWindow : public GameWindow<SubscriptionWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority);

  WindowType windowType() const override { return WindowType::WindowMode; }
  void Hide() override;
  void OnHide() override;

  FIELDS(backButtonGO, claimRemainingGO, timerGO, timer, instaGO, instaSlots, instaSlotBig, dailyTextGO,
         dailySlots, buyButtonGO, buyButton)
  OPERATIONS(BuyButtonClick, ClaimRemainingRewards, ShowExpirationDate)

 private:
  void PreInit() override;
  void ReInit();
  void InitFirstTimeKit();
  void InitDailyKit(bool canClaim, bool onlyLeft);
  void Tick();
  void BuyButtonClick();
  Routine<> GiveFirstTimeKitAnimation();
  void ClaimRemainingRewards();
  void ShowExpirationDate();  // for developers

  Ref<Element> backButtonGO, claimRemainingGO, timerGO, instaGO, dailyTextGO, buyButtonGO;
  Ref<Text> timer;
  std::vector<Ref<SubscriptionSlot>> instaSlots, dailySlots;
  Ref<SubscriptionSlot> instaSlotBig;
  Ref<ShopBuyButton> buyButton;
  bool isActive = false, _canClose = true;
  Ref<SubscriptionWindow> waiting;  // came by itself and waits behind this one
};
