#pragma once
#include "modules/data_management/BaseData.h"
#include "modules/data_management/IStorage.h"
#include "modules/data_management/JsonReadWriteSqliteTableDataProvider.h"
#include "modules/data_management/StorageMiddleware.h"

namespace DataManagement {

// Records of the player that a module keeps. Update writes the record to the database, RemoveWithDb deletes
// it there too; Add, Remove and Clear concern the memory alone.
//
//   auto record = storage.NewObject();
//   record->points = 5;
//   storage.Update(record);
template <class TData>
class JsonReadWriteSqliteStorage : public StorageMiddleware<int, TData>, public IStorageReadWrite {
  using Base = StorageMiddleware<int, TData>;

 public:
  JsonReadWriteSqliteStorage(int capacity, const std::string& tableName,
                             SqliteDataProvider& sqliteDataProvider)
      : Base(capacity), DataProvider(tableName, sqliteDataProvider), tableName(tableName) {}

  const std::string& TableName() const final { return tableName; }
  // True when the table could not be read: then nothing is written, and what is here must not replace what is
  // stored elsewhere.
  bool IsLoadFailed() const { return isLoadFailed; }

  Task<> Init() final;
  Task<> Init(const Json& saveData) final;
  void OnStorageInitComplete() override {}
  Task<bool> Extract(Json& saveData) final;

  Row<TData> Add(Row<TData> item) override {
    auto stored = Base::Add(item);
    if (stored) maxId = std::max(maxId, stored->Id());
    return stored;
  }
  Row<TData> Update(Row<TData> item) override {
    auto updated = Base::Update(item);
    if (updated && IsWriteByUpdate()) DataProvider.SaveObject(updated).Forget();
    return updated;
  }
  Task<Row<TData>> UpdateAsync(Row<TData> item) override {  // ends when the record is written
    auto updated = Base::Update(item);
    if (updated && IsWriteByUpdate()) co_await DataProvider.SaveObject(updated);
    co_return updated;
  }
  void Clear() override {
    Base::Clear();
    maxId = 0;
  }
  Task<> Clear(bool isOnlyInMemory) final {
    Clear();
    if (isOnlyInMemory) co_return;
    co_await DataProvider.DeleteTable();
    isLoadFailed = isOutdated = false;
  }

  virtual Row<TData> RemoveWithDb(Row<TData> item) {
    auto removed = this->Remove(item);
    if (removed && !isLoadFailed) DataProvider.RemoveObject(removed->Id()).Forget();
    return removed;
  }
  // Takes the record as it stands in the table. Null: it has none, and now there is none here either.
  Task<Row<TData>> UpdateObjectFromDb(int key) {
    auto loaded = co_await DataProvider.GetByKey(key);
    this->Remove(this->GetByKey(key));
    co_return Add(loaded);
  }
  // With an id above all others. It is no part of the storage before Update.
  virtual Row<TData> NewObject() {
    auto record = std::make_shared<TData>();
    record->id = ++maxId;
    return record;
  }

  // Throws where the storage's part of the save can't be read.
  static void CheckSaveData(const std::string& tableName, const Json& saveData) {
    JsonReadWriteSqliteTableDataProvider<int, TData>::ReadRows(tableName, saveData);
  }

  // False: a row of the table can't be read.
  static bool IsReadable(SqliteConnection& connection, const std::string& tableName) {
    return JsonReadWriteSqliteTableDataProvider<int, TData>::IsReadable(connection, tableName);
  }

 protected:
  virtual Task<> PostExtract() { return CompletedTask(); }

  JsonReadWriteSqliteTableDataProvider<int, TData> DataProvider;
  bool IsSkipWriteByUpdate = false;

 private:
  bool IsWriteByUpdate() const { return !IsSkipWriteByUpdate && !isLoadFailed; }
  auto Adding() {
    return [this](const Row<TData>& record) { JsonReadWriteSqliteStorage::Add(record); };
  }
  void LogFailure(const char* what, const std::exception& error) const {
    Log::Error("[JsonReadWriteSqliteStorage] table {} {} error", tableName, what);
    Log::Error("{}", error.what());
  }
  std::string tableName;
  int maxId = 0;
  bool isLoadFailed = false;
  bool isOutdated = false;  // older than a cloud save that could not be taken over
};

template <class TData>
Task<> JsonReadWriteSqliteStorage<TData>::Init() {
  Clear();
  isLoadFailed = false;
  int highestId = 0;
  try {
    highestId = co_await DataProvider.GetMaxId();
    co_await DataProvider.Init(Adding());
  } catch (const std::exception& error) {
    Clear();
    isLoadFailed = true;
    LogFailure("loading data", error);
  }
  maxId = std::max(maxId, highestId);  // a record that could not be read keeps its id
}

template <class TData>
Task<> JsonReadWriteSqliteStorage<TData>::Init(const Json& saveData) {
  Clear();
  isLoadFailed = isOutdated = false;
  try {
    co_await DataProvider.Init(saveData, Adding());
  } catch (const std::exception& error) {
    LogFailure("loading external data", error);
    isOutdated = true;
  }
  if (isOutdated) co_await Init();  // what the player had on this device
}

template <class TData>
Task<bool> JsonReadWriteSqliteStorage<TData>::Extract(Json& saveData) {
  bool isWhole = false;
  try {
    DataProvider.Extract(saveData, *this);
    isWhole = !isLoadFailed && !isOutdated;
    co_await PostExtract();
  } catch (const std::exception& error) {
    LogFailure("extract data to save", error);
  }
  co_return isWhole;
}

}  // namespace DataManagement
