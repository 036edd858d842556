#include "game/conditions/SmartActivatorStorage.h"

SmartActivatorStorage& SmartActivatorStorage::Get() { return Run::Get<SmartActivatorStorage>(); }
