#pragma once
#include "engine/container/Container.h"
#include "engine/tasks/Signal.h"
#include "modules/data_management/IStoragesContainer.h"
#include "modules/data_management/IStoragesHandler.h"
#include "modules/data_management/OrderedMap.h"

namespace DataManagement {

class SqliteDataProvider;
struct IStoragesConfig;

class StoragesContainer : public IStoragesContainer {
 public:
  StoragesContainer(All<IStoragesHandler> storageHandlers, IStoragesConfig& storagesConfig,
                    SqliteDataProvider& sqliteDataProvider);

  void OpenDatabase();                          // unless it is open
  void Add(std::unique_ptr<IStorage> storage);  // throws where its class or its table is there already
  void OnStorageInitComplete();                 // tells the storages and all who wait for them

  template <class T>
  T* GetByTableName(const std::string& tableName) const {  // null, too, if it is of another class
    return dynamic_cast<T*>(Find(tableName));
  }

  Task<> WaitUntilStorageInitComplete(CancellationToken token) override;
  Task<bool> Extract(Json& saveData) override;
  Task<> Import(Json saveData) override;
  Task<> ClearAllStorages() override;
  Task<> ClearReadWriteStorages() override;
  void ClearReadWriteStoragesBySqlQuery() override;
  void UpdateFromFirebaseRemoteConfig(const std::string& json) override;
  void CheckRemoteConfig(const std::string& json) const override;

 private:
  IStorage* Find(std::type_index type) const override;
  IStorage* Find(const std::string& tableName) const;
  // Gives each table that comes with the game its rows of the document.
  void HandOut(const std::string& json,
               const std::function<void(IStorageRead&, const Json& rows)>& take) const;

  All<IStoragesHandler> storageHandlers;
  IStoragesConfig& storagesConfig;
  SqliteDataProvider& sqliteDataProvider;
  OrderedMap<std::type_index, std::shared_ptr<IStorage>> storages{100};
  OrderedMap<std::string, IStorage*> storagesByTableName{100};
  std::vector<IStorageReadWrite*> readWriteStorages;
  Signal<> storagesInitComplete;
  bool isInitComplete = false;
};

}  // namespace DataManagement
