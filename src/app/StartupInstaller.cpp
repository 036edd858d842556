#include "app/StartupInstaller.h"

#include "engine/container/Container.h"
#include "modules/VyrModulesInstaller.h"
#include "modules/VyrNoModulesStaticProvider.h"
#include "modules/battle_pass/IBattlePassTools.h"
#include "modules/content_management/ILocalContentTools.h"
#include "modules/content_management/IRemoteContentTools.h"
#include "modules/game_content/IGameRemoteContentTools.h"
#include "modules/gameplay_components/ILockedButtonsStateTools.h"

void StartupInstaller::InstallBindings(Container& container) {
  container.Bind<VyrNoModulesStaticProvider>(Creation::Eager);
  VyrModulesInstaller::InstallBindings(container);
  container.CreateEager();
}
