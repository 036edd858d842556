#include "data/player/LevelUserStorage.h"

LevelUserStorage& LevelUserStorage::Get() { return Run::Get<LevelUserStorage>(); }
