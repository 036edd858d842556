#include "game/visitors/StaffUserStorage.h"

StaffUserStorage& StaffUserStorage::Get() { return Run::Get<StaffUserStorage>(); }
