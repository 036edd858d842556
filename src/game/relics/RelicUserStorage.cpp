#include "game/relics/RelicUserStorage.h"

RelicUserStorage& RelicUserStorage::Get() { return Run::Get<RelicUserStorage>(); }
