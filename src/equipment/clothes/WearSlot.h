// What the player wears in one place. Where levels are for sale, their price stands below.
#pragma once
#include "equipment/clothes/ClothesItem.h"
#include "hud/buttons/BuyForCurrencyButton.h"

class WearSlot : public Component {
 public:
  void Init(EquipmentUserDataElement* item);  // null: the place is empty
  EquipmentUserDataElement* GetEquippedData() const { return EquippedSlot->Data(); }

  Ref<ClothesItem> EquippedSlot;
  Ref<BuyForCurrencyButton> LvlUpButton;
  FIELDS(EquippedSlot, LvlUpButton, buttonReplacement)

 private:
  Ref<Element> buttonReplacement;
};

void ShowLvlUpPrice(BuyForCurrencyButton& button, const EquipmentUserDataElement& item);
