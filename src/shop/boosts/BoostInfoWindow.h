// All that raises the income: the total against what is good for this restaurant, clothes, uniforms, and
// boosts to buy.
#pragma once
#include "advertising/AdButton.h"
#include "engine/ui/ScrollView.h"
#include "shop/boosts/ABoostWindow.h"
#include "shop/boosts/BoostSales.h"
#include "shop/boosts/DishOfTheDayTab.h"
#include "shop/slots/ShopSlotItemsSwipableGroup.h"

struct EquipmentUserDataElement;

// What is worn in one place.
class EquipmentBoostItemView : public Component {
 public:
  void Init(const EquipmentUserDataElement& item);
  void OnCreate() override;  // nothing
  FIELDS(outlineImage, backgroundImage, equipmentImage, defaultImage, boostText)

 private:
  Ref<Picture> outlineImage, backgroundImage, equipmentImage, defaultImage;
  Ref<Text> boostText;
};

// A price in gems, or a boost that was a present: then its picture stands in place of the gem.
class BoostPriceButton : public Component {
 public:
  void Show(BoostSales::Kind kind, bool isFree = false);
  void SetUsable(bool isUsable);  // once it is shown
  FIELDS(button, activeSprite, freeSprite, inactiveSprite, price, currency, free)

 private:
  Ref<Picture> button;
  SpriteRef activeSprite, freeSprite, inactiveSprite;
  Ref<Text> price;
  Ref<Element> currency, free;
};

class BoostInfoWindow : public GameWindow<BoostInfoWindow, ABoostWindow>, public IShopSlotProxy {
 public:
  using GameWindow::Get;
  static Task<> ShowAsync(WindowPriority priority);

  Element& SkipTimeTransform() override { return ElementOf(*skipTimeButton); }
  void SetFreeSkipTime() override;

  const std::vector<Ref<ShopRowInfo>>& Templates() const override { return templates; }

  void OnSkinDetailClicked();
  void OnX2Clicked();
  void OnX5Clicked();
  void OnSkipTimeClicked();

  FIELDS(boostScroll, boostImage, sufficientBoostSprite, unSufficientBoostSprite, sufficientBoostTextColor,
         unSufficientBoostTextColor, totalBoostText, scalePanel, scaleTransform, indicatorTransform,
         equipmentPanel, headEquipmentItemView, bodyEquipmentItemView, handEquipmentItemView,
         decorationEquipmentItemView, equipBonusText, desiredEquipBoostText, skinPanel, skinBoostText,
         warningPanel, adTempPanel, adTempMultiplierText, adTimerPanel, adTimerText, adButton, adTimeText,
         adConstPanel, adConstMultiplierText, x2Row, x2TimerPanel, x2TimerText, x2Button, x5Row, x5TimerPanel,
         x5TimerText, x5Button, skipTimeText, skipTimeButton, x2ThreeChestPanel, x2ThreeChestText,
         x2ThreeChestTimerText, x5ThreeChestPanel, x5ThreeChestText, x5ThreeChestTimerText, x2ConstPanel,
         x2ConstText, swipeableGroup, templates, panelDefaultSize, panelEventSize, panelProgressEventSize)
  OPERATIONS(OnSkinDetailClicked, OnX2Clicked, OnX5Clicked, OnSkipTimeClicked)

 private:
  void PreInit() override;
  void ShowClothes();
  void SetSizes();
  void UpdateView();
  void BuyIncome(BoostSales::Kind kind, Component& button);
  void CalculateTotalIncomeBoost();
  void ConfigureSwipeableGroup();

  SpriteRef sufficientBoostSprite, unSufficientBoostSprite;
  Ref<Picture> boostImage;
  Ref<Element> boostScroll, scalePanel, scaleTransform, indicatorTransform, equipmentPanel, skinPanel,
      warningPanel, adTempPanel, adTimerPanel, adConstPanel, x2Row, x2TimerPanel, x5Row, x5TimerPanel,
      x2ThreeChestPanel, x5ThreeChestPanel, x2ConstPanel;
  Colour sufficientBoostTextColor, unSufficientBoostTextColor;
  Ref<Text> totalBoostText, equipBonusText, desiredEquipBoostText, skinBoostText, adTempMultiplierText,
      adTimerText, adTimeText, adConstMultiplierText, x2TimerText, x5TimerText, skipTimeText,
      x2ThreeChestText, x2ThreeChestTimerText, x5ThreeChestText, x5ThreeChestTimerText, x2ConstText;
  Ref<EquipmentBoostItemView> headEquipmentItemView, bodyEquipmentItemView, handEquipmentItemView,
      decorationEquipmentItemView;
  Ref<AdButton> adButton;
  Ref<BoostPriceButton> x2Button, x5Button, skipTimeButton;
  float panelDefaultSize = 0, panelEventSize = 0, panelProgressEventSize = 0;
  Ref<ShopSlotItemsSwipableGroup> swipeableGroup;  // raises the income for good
  std::vector<Ref<ShopRowInfo>> templates;
};
