#include "modules/data_management/StoragesStartup.h"

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/tasks/Loop.h"
#include "modules/data_management/IStoragesConfig.h"
#include "modules/data_management/SqliteDataProvider.h"
#include "modules/data_management/StoragesContainer.h"
#include "storage/sqlite/DamagedDatabase.h"

namespace DataManagement {

static constexpr const char* kMarkAsIncomplete = "PRAGMA user_version = 1";
static constexpr const char* kMarkAsComplete = "PRAGMA user_version = 0";

StoragesStartup::StoragesStartup(Container& diContainer, IStoragesConfig& storagesConfig,
                                 StoragesContainer& storagesContainer, SqliteDataProvider& sqliteDataProvider)
    : diContainer(diContainer),
      storagesConfig(storagesConfig),
      storagesContainer(storagesContainer),
      sqliteDataProvider(sqliteDataProvider) {}

static bool IsQuitting() { return Loop::ExitToken().IsCancelled(); }

Task<> StoragesStartup::InitReadStorages() { return Process(&StoragesStartup::ProcessReadStorages); }
Task<> StoragesStartup::InitReadWriteStorages() {
  return Process(&StoragesStartup::ProcessReadWriteStorages);
}

Task<> StoragesStartup::Process(Task<> (StoragesStartup::*pass)()) {
  if (isRunning) co_return;
  isRunning = true;  // for good if the pass fails
  co_await (this->*pass)();
  isRunning = false;
}

std::vector<const StorageKind*> StoragesStartup::Kinds(bool isReadWrite) const {
  std::vector<const StorageKind*> kinds;
  for (auto& [name, kind] : Declared<StorageKind>()) {
    bool isWanted = !kind.info.NotCreate && (!kind.info.IsForTest || storagesConfig.IsForTest());
    if (kind.isReadWrite == isReadWrite && isWanted) kinds.push_back(&kind);
  }
  return kinds;
}

std::vector<std::unique_ptr<IStorage>> StoragesStartup::CollectStorages(bool isReadWrite) const {
  std::vector<std::unique_ptr<IStorage>> storages;
  if (IsQuitting()) return storages;
  for (auto* kind : Kinds(isReadWrite)) {
    auto& info = kind->info;
    bool isOverridden = !isReadWrite && storagesConfig.IsForTest() && !info.TableNameOverrideForTest.empty();
    auto& tableName = isOverridden ? info.TableNameOverrideForTest : info.TableName;
    storages.push_back(kind->create(info.Capacity, tableName, sqliteDataProvider));
    kind->inject(*storages.back(), diContainer);
  }
  return storages;
}

Task<> StoragesStartup::ProcessReadStorages() {
  for (auto& storage : CollectStorages(false)) {
    co_await storage->Init();
    if (IsQuitting()) co_return;
    storagesContainer.Add(std::move(storage));
  }
}

bool StoragesStartup::CanWrite() { return CanWriteDatabase(storagesConfig.FullPathToUserData()); }

// A new database is marked until its records have come back: the game may be killed before.
bool StoragesStartup::HasLostRecords() {
  tablesWithLost.clear();
  auto path = storagesConfig.FullPathToUserData();
  SetAsideIfDamaged(path);
  try {
    SqliteConnection connection(path);
    if (!connection.Prepare("SELECT 1 FROM sqlite_master").Step()) connection.Execute(kMarkAsIncomplete);
    auto mark = connection.Prepare("PRAGMA user_version");
    bool isIncomplete = mark.Step() && mark.First<int>() != 0;
    for (auto* kind : Kinds(true)) {
      auto& table = kind->info.TableName;
      if (isIncomplete || !kind->isReadable(connection, table)) tablesWithLost.insert(table);
    }
    if (!isIncomplete && !tablesWithLost.empty()) KeepCopyOfDamaged(path);
  } catch (const SqliteError& error) {
    Log::Warning("[StoragesStartup] Whether {} is whole can't be told now: {}", path, error.what());
  }
  return !tablesWithLost.empty();
}

bool StoragesStartup::SetReadWriteSaveData(const Json& saveData, bool isOnlyForLostRecords) {
  isOnlyForLost = isOnlyForLostRecords;
  readWriteSaveData.reset();
  if (saveData.is_null()) return true;
  try {
    for (auto* kind : Kinds(true)) kind->checkSaveData(kind->info.TableName, saveData);
  } catch (const std::exception& error) {
    Log::Error("[StoragesStartup] the modules' part of a cloud save can't be read: {}", error.what());
    return false;
  }
  readWriteSaveData = std::make_shared<const Json>(saveData);
  return true;
}

Task<> StoragesStartup::ProcessReadWriteStorages() {
  storagesContainer.OpenDatabase();  // these storages make their tables when they are created
  std::vector<IStorageReadWrite*> added;
  for (auto& storage : CollectStorages(true)) {
    added.push_back(dynamic_cast<IStorageReadWrite*>(storage.get()));
    storagesContainer.Add(std::move(storage));
  }
  for (auto* storage : added) {
    if (IsQuitting()) co_return;
    bool isFromSave = readWriteSaveData && (!isOnlyForLost || tablesWithLost.contains(storage->TableName()));
    co_await (isFromSave ? storage->Init(*readWriteSaveData) : storage->Init());
  }
  if (IsQuitting()) co_return;
  if (!tablesWithLost.empty()) co_await sqliteDataProvider.Execute(kMarkAsComplete);
  storagesContainer.OnStorageInitComplete();
  readWriteSaveData.reset();
}

}  // namespace DataManagement
