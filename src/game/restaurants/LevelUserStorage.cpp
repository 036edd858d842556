#include "game/restaurants/LevelUserStorage.h"

LevelUserStorage& LevelUserStorage::Get() { return Run::Get<LevelUserStorage>(); }
