#pragma once

class Container;

// Composes the game: binds all services and creates those that must be there from the start.
struct StartupInstaller {
  static void InstallBindings(Container& container);
};
