#include "data/player/ShopOfferUserStorage.h"

ShopOfferUserStorage& ShopOfferUserStorage::Get() { return Run::Get<ShopOfferUserStorage>(); }
