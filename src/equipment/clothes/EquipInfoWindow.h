#pragma once
#include "equipment/clothes/ClothesItem.h"
#include "equipment/clothes/WearBonusRow.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "hud/buttons/BuyForCurrencyButton.h"
#include "ui/GameWindow.h"

// One garment: what it does, and what can be done with it.
class EquipInfoWindow : public GameWindow<EquipInfoWindow> {
 public:
  using Item = EquipmentUserDataElement;
  // Takes the place of an open one. isUpgradeOnly: it stays where it is worn.
  static Task<> ShowAsync(Item& item, bool isUpgradeOnly, WindowPriority priority);
  static Task<> ShowInfo(Item item, WindowPriority priority);  // that the player doesn't have

  WindowType windowType() const override { return WindowType::WindowMode; }
  void OnBecomeTopWindowAgain() override;

  void LvlUp();
  void ResetLvl();
  void EquipUnequip();
  void OpenEquipUpgradeWindow();

  // For the tutorial
  const Item& GetUserSlot() const { return *_data; }
  Element& GetEquipButton() const { return ElementOf(*equipButton); }
  Element& GetUpgradeButton() const { return *equipUpgradeWindowButton; }

  FIELDS(item, bonuses, wearName, currencyWidgets, equipButton, equipButtonText, equipColor, unequipColor,
         lvlResetButton, buyButton, _bottomUpgradeButton, equipUpgradeWindowButton,
         bottomEquipUpgradeWindowButton, equipUpgradeMax, bottomEquipUpgradeMax, _bottomButtons,
         _bottomUpgradeButtonGO, levelNow, revenueNow, levelLater, revenueLater, laterBlock, topCaption)
  OPERATIONS(LvlUp, ResetLvl, EquipUnequip, OpenEquipUpgradeWindow)

 private:
  void PreInit() override;
  bool SoundsWhenClosing() const override { return false; }
  void InitUI();
  void ShowLevels(const struct EquipmentGradeData& grade);
  void ShowButtons();

  Ref<ClothesPicture> item;
  std::vector<Ref<WearBonusRow>> bonuses;
  Ref<Text> wearName, equipButtonText, levelNow, revenueNow, levelLater, revenueLater;
  Ref<Element> currencyWidgets, lvlResetButton, laterBlock, topCaption;
  Ref<Picture> equipButton;
  SpriteRef equipColor, unequipColor;
  Ref<Element> equipUpgradeWindowButton, bottomEquipUpgradeWindowButton, equipUpgradeMax,
      bottomEquipUpgradeMax, _bottomButtons, _bottomUpgradeButtonGO;
  Ref<BuyForCurrencyButton> buyButton, _bottomUpgradeButton;

  Item* _data = nullptr;
  Item described;  // that is only told about
  bool _isInfo = false, _isUpgradeOnly = false;
};
