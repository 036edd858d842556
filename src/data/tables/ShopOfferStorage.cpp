#include "data/tables/ShopOfferStorage.h"

ShopOfferStorage& ShopOfferStorage::Get() { return Run::Get<ShopOfferStorage>(); }
