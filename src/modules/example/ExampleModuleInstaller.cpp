#include "modules/ModuleInstaller.h"
#include "modules/example/ExampleModuleTools.h"

struct ExampleModuleInstaller : ModuleInstaller {
  void InstallExternalBindings(Container& container) override {
    container.Bind<ExampleModuleTools, IExampleModuleTools>();
  }
};
const ModuleInjectAttribute<ExampleModuleInstaller> kModule(Module::Example);
