#include "modules/battle_pass/BattlePassUserStorage.h"

#include "modules/data_management/StorageInfoAttribute.h"

const DataManagement::StorageInfoAttribute<BattlePassUserStorage> kStorage(Module::BattlePass,
                                                                           {.Capacity = 10,
                                                                            .TableName = "battle_pass"});
