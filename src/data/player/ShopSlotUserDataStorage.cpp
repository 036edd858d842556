#include "data/player/ShopSlotUserDataStorage.h"

ShopSlotUserDataStorage& ShopSlotUserDataStorage::Get() { return Run::Get<ShopSlotUserDataStorage>(); }

void ShopSlotUserData::Reset() {
  accumulated = activatedTime = buyCount = lastBuyTime = 0;
  ShopSlotUserDataStorage::Get().UpdateItem(*this);
}
