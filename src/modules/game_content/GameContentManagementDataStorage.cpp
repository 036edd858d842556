#include "modules/game_content/GameContentManagementDataStorage.h"

#include "modules/data_management/StorageInfoAttribute.h"

const DataManagement::StorageInfoAttribute<GameContentManagementDataStorage> kStorage(
    Module::GameContentManagement, {.Capacity = 16, .TableName = "GameContentManagementData"});

GameContentManagementDataStorage::GameContentManagementDataStorage(int capacity, const std::string& tableName)
    : JsonReadStorage(capacity, tableName) {
  AddSingleKeyUniqueIndex<std::string>(capacity, [](auto& row, auto&) { return row.humanReadableKey; });
}
