#pragma once
#include "engine/base/TypeName.h"
#include "engine/container/Container.h"
#include "modules/Module.h"
#include "modules/data_management/IStorage.h"

class SqliteConnection;

namespace DataManagement {

class SqliteDataProvider;

struct StorageInfo {
  int Capacity = 0;
  std::string TableName;
  bool NotCreate = false;
  bool IsForTest = false;                // exists only in test mode
  std::string TableNameOverrideForTest;  // of the document, in test mode; for storages that are only read
};

// A storage's class as the start-up sees it.
struct StorageKind {
  StorageInfo info;
  bool isReadWrite;
  std::unique_ptr<IStorage> (*create)(int capacity, const std::string& tableName, SqliteDataProvider&);
  void (*inject)(IStorage&, Container&);
  // Of the player's records
  void (*checkSaveData)(const std::string& tableName, const Json& saveData);  // throws where it can't be read
  bool (*isReadable)(SqliteConnection& connection, const std::string& tableName);
};

// Makes a storage known to the start-up. Stands in its source file:
//
//   const DataManagement::StorageInfoAttribute<BattlePassStorage> kStorage(
//       Module::BattlePass, {.Capacity = 10, .TableName = "BattlePass"});
template <class T>
struct StorageInfoAttribute {
  StorageInfoAttribute(Module module, StorageInfo info) {
    StorageKind kind{std::move(info), std::is_base_of_v<IStorageReadWrite, T>, &Create, &Inject, nullptr,
                     nullptr};
    if constexpr (std::is_base_of_v<IStorageReadWrite, T>) {
      kind.checkSaveData = &T::CheckSaveData;
      kind.isReadable = &T::IsReadable;
    }
    Declared<StorageKind>().emplace(std::pair(module, TypeName<T>()), std::move(kind));
  }

 private:
  static std::unique_ptr<IStorage> Create(int capacity, const std::string& tableName,
                                          [[maybe_unused]] SqliteDataProvider& provider) {
    if constexpr (std::is_base_of_v<IStorageReadWrite, T>) {
      return std::make_unique<T>(capacity, tableName, provider);
    } else {
      return std::make_unique<T>(capacity, tableName);
    }
  }
  static void Inject(IStorage& storage, Container& container) { container.Inject(static_cast<T&>(storage)); }
};

}  // namespace DataManagement
