#include "app/VyrNoModulesInstaller.h"

#include "engine/container/Container.h"
#include "modules/VyrNoModulesStaticProvider.h"
#include "modules/battle_pass/IBattlePassTools.h"
#include "modules/content_management/ILocalContentTools.h"
#include "modules/content_management/IRemoteContentTools.h"
#include "modules/data_management/IStoragesContainer.h"
#include "modules/game_content/IGameRemoteContentTools.h"
#include "modules/gameplay_components/ILockedButtonsStateTools.h"
#include "server/GetSaveCommandService.h"

void VyrNoModulesInstaller::InstallBindings(Container& container) {
  container.Bind<VyrNoModulesStaticProvider>(Creation::Eager);
  container.BindOnlyInterfaces<GetSaveCommandService, IGetSaveCommandService>();
}
