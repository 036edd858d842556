#include "modules/ModuleInstaller.h"
#include "season/BattlePassTools.h"

// The part of the battle pass that players see, and its facade for all others.
struct SeasonInstaller : ModuleInstaller {
  void InstallInternalBindings(Container& container) override {
    container.Bind<BattlePassOpenWindowContext, IBattlePassOpenWindowContext>();
  }
  void InstallExternalBindings(Container& container) override {
    container.BindOnlyInterfaces<BattlePassTools, IBattlePassTools>(Creation::Eager);
  }
};
const ModuleInjectAttribute<SeasonInstaller> kModule(Module::BattlePass);
