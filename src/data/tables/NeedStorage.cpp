#include "data/tables/NeedStorage.h"

NeedStorage& NeedStorage::Get() { return Run::Get<NeedStorage>(); }
