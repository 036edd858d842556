#include "game/shop/ShopEventUserStorage.h"

ShopEventUserStorage& ShopEventUserStorage::Get() { return Run::Get<ShopEventUserStorage>(); }
