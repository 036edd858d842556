#include "data/tables/InfoStorage.h"

InfoStorage& InfoStorage::Get() { return Run::Get<InfoStorage>(); }
