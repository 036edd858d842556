#pragma once
#include "modules/data_management/BaseData.h"
#include "modules/data_management/IStorage.h"
#include "modules/data_management/JsonReadDataProvider.h"
#include "modules/data_management/StorageMiddleware.h"

namespace DataManagement {

// A table that comes with the game and lives in memory only. Its class adds the indexes, and a
// StorageInfoAttribute makes it known.
template <class TIndexKey, class TData>
class JsonReadStorage : public StorageMiddleware<TIndexKey, TData>, public IStorageRead {
  using Base = StorageMiddleware<TIndexKey, TData>;

 public:
  JsonReadStorage(int capacity, const std::string& tableName)
      : Base(capacity), tableName(tableName), dataProvider(tableName) {}

  const std::string& TableName() const final { return tableName; }
  Task<> Init() final {
    Clear();
    return dataProvider.Init([this](const Row<TData>& row) { this->Add(row); });
  }
  void OnStorageInitComplete() override {}
  void Clear() override { Base::Clear(); }

  void Check(const Json& rows) const final { Read(rows); }
  void Override(const Json& rows) final {
    for (auto& row : Read(rows)) {
      if (!row) continue;
      this->Remove(this->GetByKey(row->Id()));
      this->Update(row);
    }
  }

 protected:
  virtual std::vector<Row<TData>> Read(const Json& rows) const {  // that come from outside
    std::vector<Row<TData>> list;
    ReadJson(rows, JsonMapping::General, FieldsOf(list));
    return list;
  }

 private:
  std::string tableName;
  JsonReadDataProvider<TData> dataProvider;
};

}  // namespace DataManagement
