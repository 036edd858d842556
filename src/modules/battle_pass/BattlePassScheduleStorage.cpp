#include "modules/battle_pass/BattlePassScheduleStorage.h"

#include "modules/data_management/StorageInfoAttribute.h"

const DataManagement::StorageInfoAttribute<BattlePassScheduleStorage> kStorage(
    Module::BattlePass, {.Capacity = 10,
                         .TableName = "BattlePassSchedule",
                         .TableNameOverrideForTest = "BattlePassScheduleForTest"});
