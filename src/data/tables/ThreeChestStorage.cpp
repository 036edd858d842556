#include "data/tables/ThreeChestStorage.h"

ThreeChestStorage& ThreeChestStorage::Get() { return Run::Get<ThreeChestStorage>(); }
