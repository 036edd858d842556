#include "app/StartupInstaller.h"

#include "engine/container/Container.h"
#include "modules/VyrModulesInstaller.h"

void StartupInstaller::InstallBindings(Container& container) {
  VyrModulesInstaller::InstallBindings(container);
  container.CreateEager();
}
