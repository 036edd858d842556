#include "data/player/ShopEventUserStorage.h"

ShopEventUserStorage& ShopEventUserStorage::Get() { return Run::Get<ShopEventUserStorage>(); }
