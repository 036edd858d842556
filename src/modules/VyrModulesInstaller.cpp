#include "modules/VyrModulesInstaller.h"

#include "engine/base/Enumerators.h"
#include "engine/base/Log.h"
#include "modules/Module.h"
#include "modules/ModuleInstaller.h"

MarkedInstallers& GetMarkedInstallers() {
  static MarkedInstallers installers;
  return installers;
}

void VyrModulesInstaller::InstallBindings(Container& container) {
  auto waiting = GetMarkedInstallers();
  for (auto module : SplitEnumerators(EnumeratorList<Module>())) {
    auto name = std::string(module) + "ModuleInstaller";
    if (auto installer = waiting.extract(name)) installer.mapped()(container);
  }
  for (auto& [name, installer] : waiting) {
    Log::Error("[VyrModulesInstaller] {} is no module of Module.h", name);
  }
}
