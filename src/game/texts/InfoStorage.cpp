#include "game/texts/InfoStorage.h"

InfoStorage& InfoStorage::Get() { return Run::Get<InfoStorage>(); }
