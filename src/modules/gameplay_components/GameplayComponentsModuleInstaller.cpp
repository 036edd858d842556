#include "modules/ModuleInstaller.h"
#include "modules/gameplay_components/GlobalAppState.h"
#include "modules/gameplay_components/LockedButtonsStateTools.h"
#include "modules/gameplay_components/TimelineEventScheduler.h"

struct GameplayComponentsModuleInstaller : ModuleInstaller {
  void InstallInternalBindings(Container& container) override {
    container.BindOnlyInterfaces<GlobalAppState, IGlobalAppState>();
    container.Bind<LockedButtonsStateController>();
  }
  void InstallExternalBindings(Container& container) override {
    container.BindOnlyInterfaces<TimelineEventScheduler, ITimelineEventScheduler, IApplicationStateHandler>();
    container.BindOnlyInterfaces<LockedButtonsStateTools, ILockedButtonsStateTools>();
  }
};
const ModuleInjectAttribute<GameplayComponentsModuleInstaller> kModule(Module::GameplayComponents);
