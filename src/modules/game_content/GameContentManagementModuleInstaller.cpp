#include "modules/ModuleInstaller.h"
#include "modules/game_content/GameRemoteContentTools.h"

struct GameContentManagementModuleInstaller : ModuleInstaller {
  void InstallExternalBindings(Container& container) override {
    container.BindOnlyInterfaces<GameRemoteContentTools, IGameRemoteContentTools>();
  }
};
const ModuleInjectAttribute<GameContentManagementModuleInstaller> kModule(Module::GameContentManagement);
