#include "modules/ModuleInstaller.h"
#include "modules/test/TestRebindActions.h"

struct TestInstallerModuleInstaller : ModuleInstaller {
  void InstallBindings(Container& container) override {
    for (auto& action : TestRebindActions::RebindActionsList()) action(container);
  }
};
const ModuleInjectAttribute<TestInstallerModuleInstaller> kModule(Module::TestInstaller);
