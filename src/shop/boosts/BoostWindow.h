// More income or skipped time for gems, and quick cooks for videos: after five of them one is free.
#pragma once
#include "advertising/AdButton.h"
#include "hud/buttons/BuyForCurrencyButton.h"
#include "shop/boosts/ABoostWindow.h"
#include "shop/boosts/DishOfTheDayTab.h"

class BoostWindow : public GameWindow<BoostWindow, ABoostWindow> {
 public:
  using GameWindow::Get;
  static Task<> ShowAsync(WindowPriority priority);

  Element& SkipTimeTransform() override { return ElementOf(*skipTimeButton); }
  void SetFreeSkipTime() override;

  void OnX2RevenueClicked();
  void OnX5RevenueClicked();
  void OnSkipTimeClicked();

  FIELDS(x2Image, x5Image, skipTimeImage, speedUpCounter, x2TimerObject, x5TimerObject, x2RevenueTimer,
         x5RevenueTimer, skipTimeText, speedUpTimer, x2RevenueButton, x5RevenueButton, skipTimeButton,
         adButton, boostPins)
  OPERATIONS(OnX2RevenueClicked, OnX5RevenueClicked, OnSkipTimeClicked)

 private:
  void PreInit() override;
  Routine<> Refresh();
  void UpdateView();
  void UpdateSpeedUp();
  void OnSpeedUpClicked();

  SpriteRef x2Image, x5Image, skipTimeImage;
  std::vector<Ref<Element>> speedUpCounter, boostPins;
  Ref<Element> x2TimerObject, x5TimerObject;
  Ref<Text> x2RevenueTimer, x5RevenueTimer, skipTimeText, speedUpTimer;
  Ref<BuyForCurrencyButton> x2RevenueButton, x5RevenueButton, skipTimeButton;
  Ref<AdButton> adButton;
};
