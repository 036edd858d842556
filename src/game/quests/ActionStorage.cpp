#include "game/quests/ActionStorage.h"

ActionQuestStorage& ActionQuestStorage::Get() { return Run::Get<ActionQuestStorage>(); }
ActionStorage& ActionStorage::Get() { return Run::Get<ActionStorage>(); }
