#pragma once

class Container;

// Installs all marked modules.
struct VyrModulesInstaller {
  static void InstallBindings(Container& container);
};
