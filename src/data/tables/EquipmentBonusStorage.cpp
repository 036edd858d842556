#include "data/tables/EquipmentBonusStorage.h"

EquipmentBonusStorage& EquipmentBonusStorage::Get() { return Run::Get<EquipmentBonusStorage>(); }
