#include "modules/ModuleInstaller.h"
#include "modules/application_state/ApplicationStateTools.h"

struct ApplicationStateModuleInstaller : ModuleInstaller {
  void InstallInternalBindings(Container& container) override {
    container.Bind<ApplicationStateController>();
  }
  void InstallExternalBindings(Container& container) override {
    container.BindOnlyInterfaces<ApplicationStateTools, IApplicationStateTools>();
  }
};
const ModuleInjectAttribute<ApplicationStateModuleInstaller> kModule(Module::ApplicationState);
