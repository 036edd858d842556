#include "game/shop/ShopSlotDataStorage.h"

#include "engine/base/Log.h"

ShopSlotDataStorage& ShopSlotDataStorage::Get() { return Run::Get<ShopSlotDataStorage>(); }

void ShopSlotDataStorage::OnChanged() {
  byStoreId.clear();
  byRewardType.clear();
  for (auto& slot : items) {
    if (slot.layoutType == ShopSlotLayoutType::SwipableGroup) continue;
    byRewardType[slot.rewardType].push_back(&slot);
    if (slot.StoreId().empty()) continue;
    auto [holder, isNew] = byStoreId.emplace(slot.StoreId(), &slot);
    if (!isNew) Log::Error("The same storeId objects with id {} and {}", slot.id, holder->second->id);
  }
  // What was paid before a sale began or ended is delivered under its other id.
  for (auto& slot : items) {
    for (auto& id : {slot.storeId, slot.saleStoreId}) {
      if (!id.empty() && slot.layoutType != ShopSlotLayoutType::SwipableGroup) byStoreId.emplace(id, &slot);
    }
  }
}

const ShopSlotData* ShopSlotDataStorage::GetObjectByStoreId(const std::string& storeId) const {
  auto found = byStoreId.find(storeId);
  return found == byStoreId.end() ? nullptr : found->second;
}
std::vector<const ShopSlotData*> ShopSlotDataStorage::GetValues() const {
  std::vector<const ShopSlotData*> all;
  for (auto& slot : items) all.push_back(&slot);
  return all;
}
const std::vector<const ShopSlotData*>* ShopSlotDataStorage::GetSlotByRewardType(
    SlotRewardType rewardType) const {
  auto found = byRewardType.find(rewardType);
  return found == byRewardType.end() ? nullptr : &found->second;
}
