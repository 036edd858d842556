#pragma once
#include "modules/data_management/JsonReadWriteSqliteStorage.h"
#include "modules/data_management/StorageCollectChangesMiddleware.h"

namespace DataManagement {

// Writes nothing until SaveChanges, which every cloud save calls too. For records that change often; they
// derive from BaseChangeableUserData and are deleted by Remove.
template <class TData>
class JsonReadWriteChangedSqliteStorage : public JsonReadWriteSqliteStorage<TData> {
  using Base = JsonReadWriteSqliteStorage<TData>;

 public:
  JsonReadWriteChangedSqliteStorage(int capacity, const std::string& tableName,
                                    SqliteDataProvider& sqliteDataProvider)
      : Base(capacity, tableName, sqliteDataProvider), middleware(capacity) {
    this->IsSkipWriteByUpdate = true;
    this->SetMiddleware(&middleware);
  }

  // After a failure all changes are written again the next time, and so are those made while this waits.
  Task<> SaveChanges() {
    if (this->IsLoadFailed()) co_return;
    int changeCount = middleware.ChangeCount();
    co_await middleware.ForEachChangedObject(
        [this](Row<TData> record) -> Task<bool> {
          co_await this->DataProvider.SaveObject(record);
          co_return true;
        },
        [this](int key) -> Task<bool> {
          co_await this->DataProvider.RemoveObject(key);
          co_return true;
        });
    if (middleware.ChangeCount() == changeCount) middleware.Clear();
  }
  Row<TData> RemoveWithDb(Row<TData>) override {
    throw std::logic_error("not implemented: this storage deletes with Remove and SaveChanges");
  }

 protected:
  Task<> PostExtract() override { return SaveChanges(); }

 private:
  StorageCollectChangesMiddleware<int, TData> middleware;
};

}  // namespace DataManagement
