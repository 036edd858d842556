#include "modules/ModuleInstaller.h"
#include "modules/leaderboards/ILeaderboardsModuleTools.h"
#include "modules/leaderboards/OrvelLeaderboardService.h"

class LeaderboardsModuleTools : public ILeaderboardsModuleTools {
 public:
  explicit LeaderboardsModuleTools(IOrvelLeaderboardService& orvelLeaderboardService)
      : orvelLeaderboardService(orvelLeaderboardService) {}

  Task<> Initialize() override { return orvelLeaderboardService.Initialize(); }

 private:
  IOrvelLeaderboardService& orvelLeaderboardService;
};

struct LeaderboardsModuleInstaller : ModuleInstaller {
  void InstallInternalBindings(Container& container) override {
    container.BindOnlyInterfaces<OrvelLeaderboardService, IOrvelLeaderboardService>();
  }
  void InstallExternalBindings(Container& container) override {
    container.BindOnlyInterfaces<LeaderboardsModuleTools, ILeaderboardsModuleTools>();
  }
};
const ModuleInjectAttribute<LeaderboardsModuleInstaller> kModule(Module::Leaderboards);
