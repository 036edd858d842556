#include "game/shop/ShopTabDataStorage.h"

ShopTabDataStorage& ShopTabDataStorage::Get() { return Run::Get<ShopTabDataStorage>(); }

void ShopTabDataStorage::OnChanged() {
  bySlot.clear();
  for (auto& tab : items) {
    for (int slot : tab.slots) bySlot.emplace(slot, &tab);
  }
}

const ShopTabData* ShopTabDataStorage::GetShopTabBySlotID(int slotId) const {
  auto found = bySlot.find(slotId);
  return found == bySlot.end() ? nullptr : found->second;
}
