// The player's clothes as windows list them, and putting them on and off. What they bring is worked out in
// EquipmentHelper.
#pragma once
#include <map>

#include "game/clothes/EquipmentHelper.h"

namespace WearController {

using Item = EquipmentUserDataElement;
using Clothes = EquipmentUserStorage::Elements;

constexpr int kSlots = 4;  // 1 head, 2 body, 3 hand, 4 decoration
constexpr int kAllSlots = 0;

// The best first. In story events only the event's own clothes count, otherwise only the others.
Clothes GetItems(int slotIndex = kAllSlots);
Clothes GetUnequipped(int slotIndex = kAllSlots);
Item* GetEquipped(int slotIndex);  // or null

void ChangeSlotEquipStateState(Item& item);  // puts it on, in place of what was worn there, or takes it off
void UpdateWearable();                       // dresses the player's figure in the level anew

std::map<int, EquipmentHelper::Bonuses>
GetPLayerBonuses();            // of all that is worn, by the grades that open them
double GetRevenueOfRedWear();  // what worn items of the last grade bring, doubled

}  // namespace WearController
