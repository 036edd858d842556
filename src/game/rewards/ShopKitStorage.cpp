#include "game/rewards/ShopKitStorage.h"

ShopKitStorage& ShopKitStorage::Get() { return Run::Get<ShopKitStorage>(); }
