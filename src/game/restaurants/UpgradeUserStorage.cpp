#include "game/restaurants/UpgradeUserStorage.h"

UpgradeUserStorage& UpgradeUserStorage::Get() { return Run::Get<UpgradeUserStorage>(); }
