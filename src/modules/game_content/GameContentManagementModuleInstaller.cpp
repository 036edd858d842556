#include "modules/ModuleInstaller.h"
#include "modules/game_content/IGameRemoteContentTools.h"

// Stands in until content can be downloaded.
struct GameRemoteContentTools : IGameRemoteContentTools {};

struct GameContentManagementModuleInstaller : ModuleInstaller {
  void InstallExternalBindings(Container& container) override {
    container.BindOnlyInterfaces<GameRemoteContentTools, IGameRemoteContentTools>();
  }
};
const ModuleInjectAttribute<GameContentManagementModuleInstaller> kModule(Module::GameContentManagement);
