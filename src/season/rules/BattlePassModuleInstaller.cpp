#include "modules/ModuleInstaller.h"
#include "season/rules/BattlePassController.h"
#include "season/rules/BattlePassProgressContext.h"

// The season's windows and buttons, and the facade for all others, stand in src/season/.
struct BattlePassModuleInstaller : ModuleInstaller {
  void InstallInternalBindings(Container& container) override {
    container.Bind<CurrentBattlePass, DataManagement::IStoragesHandler>();
    container.Bind<BattlePassProgressContext>();
    container.Bind<BattlePassRewardContext>();
    container.Bind<BattlePassPurchaseContext>();
    container.Bind<BattlePassTimeContext>();
    container.Bind<BattlePassValidator>();
    container.Bind<BattlePassController, IApplicationStateHandler>();
  }
};
const ModuleInjectAttribute<BattlePassModuleInstaller> kModule(Module::BattlePass);
