#include "data/tables/ShopKitStorage.h"

ShopKitStorage& ShopKitStorage::Get() { return Run::Get<ShopKitStorage>(); }
