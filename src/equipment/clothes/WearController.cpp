#include "equipment/clothes/WearController.h"

#include "game/clothes/EquipmentGradeStorage.h"
#include "game/player/StatHelper.h"
#include "level/Manager.h"
#include "level/people/PlayerWorker.h"
#include "storage/DBHelper.h"

namespace WearController {

Clothes GetItems(int slotIndex) {
  auto& wardrobe = EquipmentUserStorage::Get();
  Clothes items;
  for (auto& [slot, owned] : wardrobe.ClothIndexUserMap()) {
    if (slotIndex != kAllSlots && slot != slotIndex) continue;
    std::ranges::copy(wardrobe.GetSlotsByIndex(slot), std::back_inserter(items));
  }
  std::ranges::sort(items, [](auto* one, auto* other) { return one->CompareTo(other) < 0; });
  return items;
}

Clothes GetUnequipped(int slotIndex) {
  auto items = GetItems(slotIndex);
  std::erase_if(items, [](auto* item) { return item->equiped; });
  return items;
}

Item* GetEquipped(int slotIndex) {
  auto items = GetItems(slotIndex);
  auto worn = std::ranges::find_if(items, &Item::equiped);
  return worn == items.end() ? nullptr : *worn;
}

void ChangeSlotEquipStateState(Item& item) {
  auto& wardrobe = EquipmentUserStorage::Get();
  Clothes concerned;
  for (int slot = 1; slot <= kSlots; ++slot) {
    if (auto* worn = GetEquipped(slot)) concerned.push_back(worn);
  }
  if (!item.equiped) concerned.push_back(&item);
  DBHelper::AllOrNothing([&] {
    item.equiped = !item.equiped;
    wardrobe.UpdateItem(item.id);
    if (!item.equiped) return;
    for (auto* other : wardrobe.GetSlotsByIndex(EquipmentHelper::GetClotheIndex(item.id))) {
      if (other == &item || !other->equiped) continue;
      other->equiped = false;
      wardrobe.UpdateItem(other->id);
    }
  });
  UpdateWearable();
  StatHelper::SendEquipedEquipmentChanged(concerned);
}

void UpdateWearable() {
  auto* manager = Manager::Get();
  if (manager && manager->GetPlayer()) manager->GetPlayer()->UpdateWearable();
}

std::map<int, EquipmentHelper::Bonuses> GetPLayerBonuses() {
  std::map<int, EquipmentHelper::Bonuses> bonuses;
  for (auto* item : EquipmentUserStorage::Get().GetEquippedSlots()) {
    for (int grade = 1; grade <= item->grade; ++grade) {
      if (auto* bonus = EquipmentHelper::GetNextGradeBonus(item->id, grade - 1))
        bonuses[grade].push_back(bonus);
    }
  }
  return bonuses;
}

double GetRevenueOfRedWear() {
  int total = 0;
  for (auto* item : EquipmentUserStorage::Get().GetEquippedSlots()) {
    if (item->grade == EquipmentGradeStorage::Get().GetMaxGrade())
      total += EquipmentHelper::GetRevenue(item->lvl, item->grade);
  }
  return total * 2;
}

}  // namespace WearController
