#include "modules/battle_pass/BattlePassStorage.h"

#include "modules/data_management/StorageInfoAttribute.h"

const DataManagement::StorageInfoAttribute<BattlePassStorage> kStorage(
    Module::BattlePass,
    {.Capacity = 10, .TableName = "BattlePass", .TableNameOverrideForTest = "BattlePassForTest"});
