#include "game/shop/ShopSlotUserDataStorage.h"

#include <algorithm>

#include "game/base/ServerTime.h"

ShopSlotUserDataStorage& ShopSlotUserDataStorage::Get() { return Run::Get<ShopSlotUserDataStorage>(); }

int ShopSlotUserData::SecondsLeft(int lifetime) const {
  if (activatedTime >= kOver) return 0;
  return int(std::max<int64_t>(0, int64_t(activatedTime) + lifetime - Utility::GetUnixTime()));
}

void ShopSlotUserData::Reset() {
  accumulated = activatedTime = buyCount = lastBuyTime = 0;
  ShopSlotUserDataStorage::Get().UpdateItem(*this);
}
