#include "modules/data_management/StoragesContainer.h"

#include <cstdlib>

#include <cxxabi.h>
#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "modules/data_management/IStoragesConfig.h"
#include "modules/data_management/SqliteDataProvider.h"
#include "storage/RemoteRows.h"
#include "storage/sqlite/DamagedDatabase.h"

namespace DataManagement {

static std::string FullName(std::type_index type) {
  int failed = 0;
  char* readable = abi::__cxa_demangle(type.name(), nullptr, nullptr, &failed);
  std::string name = failed ? type.name() : readable;
  std::free(readable);
  return name;
}

StoragesContainer::StoragesContainer(All<IStoragesHandler> storageHandlers, IStoragesConfig& storagesConfig,
                                     SqliteDataProvider& sqliteDataProvider)
    : storageHandlers(std::move(storageHandlers)),
      storagesConfig(storagesConfig),
      sqliteDataProvider(sqliteDataProvider) {}

void StoragesContainer::Add(std::unique_ptr<IStorage> added) {
  std::shared_ptr<IStorage> storage = std::move(added);
  auto& object = *storage;
  std::type_index type = typeid(object);
  if (!storages.Add(type, storage)) {
    throw std::invalid_argument("Storage: " + FullName(type) + " already instanced");
  }
  if (auto* readWrite = dynamic_cast<IStorageReadWrite*>(storage.get()))
    readWriteStorages.push_back(readWrite);
  if (!storagesByTableName.Add(storage->TableName(), storage.get())) {
    throw std::invalid_argument("two storages have the table " + storage->TableName());
  }
}

IStorage* StoragesContainer::Find(std::type_index type) const {
  if (auto* found = storages.Find(type)) return found->get();
  Log::Error("Instance type storage: {} not found", FullName(type));
  return nullptr;
}
IStorage* StoragesContainer::Find(const std::string& tableName) const {
  if (auto* found = storagesByTableName.Find(tableName)) return *found;
  Log::Error("Instance type storage by table name: {} not found", tableName);
  return nullptr;
}

void StoragesContainer::OnStorageInitComplete() {
  for (auto* handler : storageHandlers) handler->OnStoragesPreInitComplete();
  for (auto& [type, storage] : storages) storage->OnStorageInitComplete();
  for (auto* handler : storageHandlers) handler->OnStoragesInitComplete();
  isInitComplete = true;
  storagesInitComplete.Send();
}

Task<> StoragesContainer::WaitUntilStorageInitComplete(CancellationToken token) {
  if (isInitComplete) return CompletedTask();
  return storagesInitComplete.Next(std::move(token));
}

Task<bool> StoragesContainer::Extract(Json& saveData) {
  std::vector<Task<bool>> extracted;
  for (auto* storage : readWriteStorages) extracted.push_back(storage->Extract(saveData));
  bool isWhole = true;
  for (auto& storage : extracted) isWhole &= co_await storage;
  co_return isWhole;
}

Task<> StoragesContainer::Import(Json saveData) {
  for (auto* storage : readWriteStorages) co_await storage->Init(saveData);
}

Task<> StoragesContainer::ClearAllStorages() {
  for (auto& [type, storage] : storages) {
    if (auto* readWrite = dynamic_cast<IStorageReadWrite*>(storage.get())) {
      co_await readWrite->Clear(false);
    } else {
      storage->Clear();
    }
  }
}

Task<> StoragesContainer::ClearReadWriteStorages() {
  for (auto* storage : readWriteStorages) co_await storage->Clear(false);
}

void StoragesContainer::OpenDatabase() {
  if (sqliteDataProvider.IsOpen()) return;
  auto path = storagesConfig.FullPathToUserData();
  SetAsideIfDamaged(path);
  sqliteDataProvider.Open(path, storagesConfig.IsSqliteDataProviderAsync());
}

void StoragesContainer::ClearReadWriteStoragesBySqlQuery() {
  OpenDatabase();
  auto dropAll = [](SqliteConnection& connection) {
    std::vector<std::string> names;
    for (auto query =
             connection.Prepare("select name from sqlite_master where type in ('table', 'index', 'trigger')");
         query.Step();) {
      names.push_back(query.First<std::string>());
    }
    for (auto& name : names) connection.Execute("DROP TABLE IF EXISTS " + name);
  };
  sqliteDataProvider.RunInTransaction(dropAll).Forget();
}

void StoragesContainer::UpdateFromFirebaseRemoteConfig(const std::string& json) {
  HandOut(json, &IStorageRead::Override);
}
void StoragesContainer::CheckRemoteConfig(const std::string& json) const {
  HandOut(json, &IStorageRead::Check);
}

void StoragesContainer::HandOut(const std::string& json,
                                const std::function<void(IStorageRead&, const Json&)>& take) const {
  if (json.empty()) return;
  auto document = ParseJson(json);
  if (!document.is_object()) throw std::invalid_argument("remote configuration is no JSON object");
  for (auto& [tableName, storage] : storagesByTableName) {
    auto rows = document.find(tableName);
    auto* read = dynamic_cast<IStorageRead*>(storage);
    if (!read || rows == document.end()) continue;
    RemoteRows::Complete(*rows, tableName);
    take(*read, *rows);
  }
}

}  // namespace DataManagement
