#pragma once
#include "equipment/clothes/ClothesItem.h"
#include "equipment/clothes/WearBonusRow.h"
#include "game/clothes/EquipmentUserStorage.h"
#include "hud/buttons/BuyForCurrencyButton.h"
#include "ui/GameWindow.h"

// A garment now and at the grade that opens a bonus. The way there can be bought.
class WearBonusInfoWindow : public GameWindow<WearBonusInfoWindow> {
 public:
  static Task<> ShowAsync(EquipmentUserDataElement& item, int bonusGrade, bool needUpgradeButton,
                          WindowPriority priority);

  WindowType windowType() const override { return WindowType::WindowMode; }
  void OnUpgradeClick();

  FIELDS(current, next, currMaxLvl, currMaxRevenue, nextMaxLvl, nextMaxRevenue, newBonus, buyButtonGO,
         buyForCurrencyButton, currencyWidgets)
  OPERATIONS(OnUpgradeClick)

 private:
  void PreInit() override;

  Ref<ClothesPicture> current, next;
  Ref<Text> currMaxLvl, currMaxRevenue, nextMaxLvl, nextMaxRevenue;
  Ref<WearBonusRow> newBonus;
  Ref<Element> buyButtonGO, currencyWidgets;
  Ref<BuyForCurrencyButton> buyForCurrencyButton;

  EquipmentUserDataElement* _data = nullptr;
  EquipmentUserDataElement shown;  // as it was; it may not be the player's
  int _bonusGrade = 0;
  bool _needUpgradeButton = false;
};
