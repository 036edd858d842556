#include "data/player/StaffUserStorage.h"

StaffUserStorage& StaffUserStorage::Get() { return Run::Get<StaffUserStorage>(); }
