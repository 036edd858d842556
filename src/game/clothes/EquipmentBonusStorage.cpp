#include "game/clothes/EquipmentBonusStorage.h"

EquipmentBonusStorage& EquipmentBonusStorage::Get() { return Run::Get<EquipmentBonusStorage>(); }
