#include "game/conditions/NeedStorage.h"

NeedStorage& NeedStorage::Get() { return Run::Get<NeedStorage>(); }
