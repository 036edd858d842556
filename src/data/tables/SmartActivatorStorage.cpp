#include "data/tables/SmartActivatorStorage.h"

SmartActivatorStorage& SmartActivatorStorage::Get() { return Run::Get<SmartActivatorStorage>(); }
