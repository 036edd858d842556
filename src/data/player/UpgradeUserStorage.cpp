#include "data/player/UpgradeUserStorage.h"

UpgradeUserStorage& UpgradeUserStorage::Get() { return Run::Get<UpgradeUserStorage>(); }
