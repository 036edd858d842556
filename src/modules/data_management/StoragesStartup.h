#pragma once
#include <set>

#include "engine/container/Container.h"
#include "modules/data_management/IStoragesStartup.h"
#include "modules/data_management/StorageInfoAttribute.h"

namespace DataManagement {

struct IStoragesConfig;
class StoragesContainer;

class StoragesStartup : public IStoragesStartup {
 public:
  StoragesStartup(Container& diContainer, IStoragesConfig& storagesConfig,
                  StoragesContainer& storagesContainer, SqliteDataProvider& sqliteDataProvider);

  Task<> InitReadStorages() override;
  bool CanWrite() override;
  bool HasLostRecords() override;
  bool SetReadWriteSaveData(const Json& saveData, bool isOnlyForLost = false) override;
  Task<> InitReadWriteStorages() override;

 private:
  std::vector<const StorageKind*> Kinds(bool isReadWrite) const;
  std::vector<std::unique_ptr<IStorage>> CollectStorages(bool isReadWrite) const;
  Task<> ProcessReadStorages();
  Task<> ProcessReadWriteStorages();
  Task<> Process(Task<> (StoragesStartup::*pass)());

  Container& diContainer;
  IStoragesConfig& storagesConfig;
  StoragesContainer& storagesContainer;
  SqliteDataProvider& sqliteDataProvider;
  bool isRunning = false;
  std::shared_ptr<const Json> readWriteSaveData;
  bool isOnlyForLost = false;
  std::set<std::string> tablesWithLost;
};

}  // namespace DataManagement
