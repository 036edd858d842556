#include "game/quests/ActionUserStorage.h"

ActionUserStorage& ActionUserStorage::Get() { return Run::Get<ActionUserStorage>(); }
