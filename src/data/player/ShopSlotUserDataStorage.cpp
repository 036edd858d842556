#include "data/player/ShopSlotUserDataStorage.h"

void ShopSlotUserData::Reset() {
  accumulated = activatedTime = buyCount = lastBuyTime = 0;
  ShopSlotUserDataStorage::Get().UpdateItem(*this);
}
