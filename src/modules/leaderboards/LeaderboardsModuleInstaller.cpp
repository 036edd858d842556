#include "engine/base/Log.h"
#include "modules/ModuleInstaller.h"
#include "modules/leaderboards/ILeaderboardsModuleTools.h"

// Stands in until there are leaderboards.
struct LeaderboardsModuleTools : ILeaderboardsModuleTools {
  Task<> Initialize() override {
    Log::Info("[LeaderboardsModuleTools] There are no leaderboards yet");
    return CompletedTask();
  }
};

struct LeaderboardsModuleInstaller : ModuleInstaller {
  void InstallExternalBindings(Container& container) override {
    container.BindOnlyInterfaces<LeaderboardsModuleTools, ILeaderboardsModuleTools>();
  }
};
const ModuleInjectAttribute<LeaderboardsModuleInstaller> kModule(Module::Leaderboards);
