#include "game/shop/ShopOfferStorage.h"

ShopOfferStorage& ShopOfferStorage::Get() { return Run::Get<ShopOfferStorage>(); }
