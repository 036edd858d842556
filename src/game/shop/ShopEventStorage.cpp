#include "game/shop/ShopEventStorage.h"

#include "game/base/TableTexts.h"
#include "game/shop/ShopEventUserStorage.h"

ShopEventStorage& ShopEventStorage::Get() { return Run::Get<ShopEventStorage>(); }
ShopEventSchedulerStorage& ShopEventSchedulerStorage::Get() { return Run::Get<ShopEventSchedulerStorage>(); }

void ShopEventSchedulerData::OnDeSerealized() {
  startTime = Utility::UnixTimeFromText(startTimeDate);
  endTime = Utility::UnixTimeFromText(endTimeDate);
  shopEvent = ShopEventStorage::Get().GetObjectByID(shopEventId);
}

ShopEventUserData* ShopEventSchedulerData::shopEventUserData() const {
  return ShopEventUserStorage::Get().GetShopEventRecord(shopEventId);
}

std::vector<const ShopEventSchedulerData*> ShopEventSchedulerStorage::GetAllSchedulers() const {
  std::vector<const ShopEventSchedulerData*> all;
  for (auto& scheduler : items) all.push_back(&scheduler);
  return all;
}
