#include "app/VyrNoModulesInstaller.h"

#include "engine/container/Container.h"
#include "server/GetSaveCommandService.h"

void VyrNoModulesInstaller::InstallBindings(Container& container) {
  container.BindOnlyInterfaces<GetSaveCommandService, IGetSaveCommandService>();
}
