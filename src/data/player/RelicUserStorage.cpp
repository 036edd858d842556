#include "data/player/RelicUserStorage.h"

RelicUserStorage& RelicUserStorage::Get() { return Run::Get<RelicUserStorage>(); }
