#include "modules/ModuleInstaller.h"
#include "modules/data_management/HeterogeneousUserDataWrapper.h"
#include "modules/data_management/SqliteDataProvider.h"
#include "modules/data_management/StoragesConfig.h"
#include "modules/data_management/StoragesContainer.h"
#include "modules/data_management/StoragesStartup.h"

using namespace DataManagement;

struct DataManagementModuleInstaller : ModuleInstaller {
  void InstallInternalBindings(Container& container) override {
    container.Bind<SqliteDataProvider, ISqliteDataProvider>();
  }
  void InstallExternalBindings(Container& container) override {
    container.Bind<StoragesConfig, IStoragesConfig>();
    container.Bind<StoragesContainer, IStoragesContainer>();
    container.Bind<StoragesStartup, IStoragesStartup>();
    InstallHeterogeneousBindings(container);
  }
};
const ModuleInjectAttribute<DataManagementModuleInstaller> kModule(Module::DataManagement);
