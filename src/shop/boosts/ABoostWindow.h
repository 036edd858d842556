// What both boost windows have in common, for the tutorial: it gives a skip of time and points at things.
#pragma once
#include "game/texts/Localization.h"
#include "shop/boosts/BoostSales.h"
#include "shop/boosts/DishOfTheDayTab.h"
#include "ui/GameWindow.h"

class ABoostWindow : public BaseWindow {
 public:
  static ABoostWindow* Get() { return WindowController::Get().GetWindowByType<ABoostWindow>(); }
  static void Show(WindowPriority priority);  // the one that is switched on

  virtual Element& SkipTimeTransform() = 0;
  void UnlockDishOfTheDay() { tabButtonsObject->SetActive(true); }
  Element& GetDishOfTheDayButton() { return ElementOf(*dishButton); }
  virtual void SetFreeSkipTime() { IsFreeSkip = true; }
  bool HasFreeSkip() const { return IsFreeSkip; }

  WindowType windowType() const override { return WindowType::WindowMode; }

  void OnHide() override;
  void OnBoostClick() { ShowPanel(false); }
  void OnDishClick() { ShowPanel(true); }
  SHARED_FIELDS(BaseWindow, tabOn, tabOff, tabButtonsObject, boostButton, dishButton, boostPanel, dishPanel)
  SHARED_OPERATIONS(BaseWindow, OnBoostClick, OnDishClick)

 protected:
  void PreInit() override;
  bool Buy(BoostSales::Kind kind, Component& button);  // which rests: a finger that trembles buys once
  static std::string SkipTimeText();

  bool IsFreeSkip = false;
  Ref<Element> boostPanel;
  Ref<DishOfTheDayTab> dishPanel;

 private:
  void ShowPanel(bool isDish);

  SpriteRef tabOn, tabOff;
  Ref<Element> tabButtonsObject;
  Ref<Picture> boostButton, dishButton;
};
