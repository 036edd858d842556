#include "game/texts/LocalizationStorage.h"

LocalizationStorage& LocalizationStorage::Get() { return Run::Get<LocalizationStorage>(); }

void LocalizationStorage::InitItems() {
  if (!isInited) BaseDataStorage::InitItems();
}
