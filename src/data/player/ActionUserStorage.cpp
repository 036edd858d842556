#include "data/player/ActionUserStorage.h"

ActionUserStorage& ActionUserStorage::Get() { return Run::Get<ActionUserStorage>(); }
