#pragma once
#include "modules/ModuleInstaller.h"

struct VyrModulesInstaller {
  static void InstallBindings(Container& container) {
    for (auto& [module, install] : Declared<InstallModule>()) install(container);
  }
};
