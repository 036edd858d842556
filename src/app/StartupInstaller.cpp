#include "app/StartupInstaller.h"

#include "app/VyrNoModulesInstaller.h"
#include "modules/VyrModulesInstaller.h"

void StartupInstaller::InstallBindings(Container& container) {
  VyrNoModulesInstaller::InstallBindings(container);
  VyrModulesInstaller::InstallBindings(container);
  container.CreateEager();
}
