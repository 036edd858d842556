#include "data/tables/ActionStorage.h"

ActionQuestStorage& ActionQuestStorage::Get() { return Run::Get<ActionQuestStorage>(); }
ActionStorage& ActionStorage::Get() { return Run::Get<ActionStorage>(); }
