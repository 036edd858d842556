#include "data/tables/LocalizationStorage.h"

LocalizationStorage& LocalizationStorage::Get() { return Run::Get<LocalizationStorage>(); }
