#include "modules/VyrModulesInstaller.h"

#include "engine/base/Log.h"
#include "modules/ModuleInstaller.h"

namespace {

// Where services of several modules handle the same thing, they are called in this order.
constexpr std::string_view kOrder[] = {
    "DataManagementModuleInstaller",    "BattlePassModuleInstaller",
    "ContentManagementModuleInstaller", "GameContentManagementModuleInstaller",
    "LeaderboardsModuleInstaller",      "NetworkTransportModuleInstaller",
    "WindowsManagementModuleInstaller", "GameplayComponentsModuleInstaller",
    "IOSSupportModuleInstaller",        "ApplicationStateModuleInstaller",
    "ExampleModuleInstaller",           "TestInstallerModuleInstaller",
};

}  // namespace

MarkedInstallers& GetMarkedInstallers() {
  static MarkedInstallers installers;
  return installers;
}

void VyrModulesInstaller::InstallBindings(Container& container) {
  auto waiting = GetMarkedInstallers();
  for (auto name : kOrder) {
    if (auto installer = waiting.extract(name)) installer.mapped()(container);
  }
  for (auto& [name, installer] : waiting) {
    Log::Error("[VyrModulesInstaller] {} has no place in the order of the modules", name);
  }
}
