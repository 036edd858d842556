#pragma once
#include <map>
#include <string_view>
#include <utility>

// The modules in the order in which they are installed. Where several have a part in the same thing, they
// come in this order too.
enum class Module {
  DataManagement,
  BattlePass,
  ContentManagement,
  GameContentManagement,
  Leaderboards,
  NetworkTransport,
  WindowsManagement,
  GameplayComponents,
  IOSSupport,
  ApplicationState,
  Example,
  TestInstaller
};

// What classes of the modules tell of themselves in their source files: by module and then by the class's
// name, however the program was linked.
template <class T>
auto& Declared() {
  static std::map<std::pair<Module, std::string_view>, T> all;
  return all;
}
