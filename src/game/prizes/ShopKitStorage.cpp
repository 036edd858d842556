#include "game/prizes/ShopKitStorage.h"

ShopKitStorage& ShopKitStorage::Get() { return Run::Get<ShopKitStorage>(); }
