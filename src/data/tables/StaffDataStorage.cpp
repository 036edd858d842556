#include "data/tables/StaffDataStorage.h"

StaffDataStorage& StaffDataStorage::Get() { return Run::Get<StaffDataStorage>(); }
