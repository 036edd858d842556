#include "game/shop/ShopOfferUserStorage.h"

ShopOfferUserStorage& ShopOfferUserStorage::Get() { return Run::Get<ShopOfferUserStorage>(); }
