#pragma once

class Container;

// Binds what belongs to no module.
struct VyrNoModulesInstaller {
  static void InstallBindings(Container& container);
};
