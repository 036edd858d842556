#include "game/events/ActionUserStorage.h"

ActionUserStorage& ActionUserStorage::Get() { return Run::Get<ActionUserStorage>(); }
