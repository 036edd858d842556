#include "app/StartupInstaller.h"

#include "modules/ModuleInstaller.h"
#include "modules/VyrNoModulesStaticProvider.h"
#include "modules/battle_pass/IBattlePassTools.h"
#include "modules/content_management/ILocalContentTools.h"
#include "modules/content_management/IRemoteContentTools.h"
#include "modules/data_management/IStoragesContainer.h"
#include "modules/game_content/IGameRemoteContentTools.h"
#include "modules/gameplay_components/ILockedButtonsStateTools.h"
#include "server/GetSaveCommandService.h"

void StartupInstaller::InstallBindings(Container& container) {
  container.Bind<VyrNoModulesStaticProvider>(Creation::Eager);
  container.BindOnlyInterfaces<GetSaveCommandService, IGetSaveCommandService>();
  for (auto& [name, install] : Declared<InstallModule>()) install(container);
  container.CreateEager();
}
