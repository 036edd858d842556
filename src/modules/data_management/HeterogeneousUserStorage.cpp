#include "modules/data_management/HeterogeneousUserStorage.h"

#include "modules/data_management/StorageInfoAttribute.h"

namespace DataManagement {

const StorageInfoAttribute<HeterogeneousUserStorage> kStorage(Module::DataManagement,
                                                              {.Capacity = 10, .TableName = "heterogeneous"});

HeterogeneousUserStorage::HeterogeneousUserStorage(int capacity, const std::string& tableName,
                                                   SqliteDataProvider& sqliteDataProvider)
    : JsonReadWriteSqliteStorage(capacity, tableName, sqliteDataProvider) {
  AddSingleKeyUniqueIndex<std::string>(10, [](auto& row, auto&) { return row.DataType; });
}

void HeterogeneousUserStorage::OnStorageInitComplete() {
  for (auto* data : heterogeneousData) data->Load();
}

void HeterogeneousUserStorage::Save(const std::string& typeName, std::vector<uint8_t> data) {
  auto row = GetByDataType(typeName);
  if (!row) {
    row = NewObject();
    row->DataType = typeName;
  }
  row->Data = std::move(data);
  Update(row);
}

}  // namespace DataManagement
