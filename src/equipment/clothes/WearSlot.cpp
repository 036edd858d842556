#include "equipment/clothes/WearSlot.h"

#include "equipment/clothes/ClothesExchange.h"

COMPONENT(WearSlot)

void WearSlot::Init(EquipmentUserDataElement* item) {
  bool isForSale = !ClothesExchange::HasExperience();
  EquippedSlot->Init(item);
  LvlUpButton->Owner().SetActive(isForSale && item);
  buttonReplacement->SetActive(isForSale && !item);
  if (isForSale && item) ShowLvlUpPrice(*LvlUpButton, *item);
}

void ShowLvlUpPrice(BuyForCurrencyButton& button, const EquipmentUserDataElement& item) {
  double price = EquipmentHelper::GetLvlUpCost(item);
  button.Init(ClothesExchange::LevelCurrency(), price);
  price < 0 ? button.SetMaxState() : button.SetActiveState();
}
