#include "game/texts/LocalizationStorage.h"

LocalizationStorage& LocalizationStorage::Get() { return Run::Get<LocalizationStorage>(); }
