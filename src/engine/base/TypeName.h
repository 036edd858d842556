#pragma once
#include <string_view>

// The short name of a class, without namespaces: what logs and stored documents call it.
template <class T>
constexpr std::string_view TypeName() {
  std::string_view name = __PRETTY_FUNCTION__;  // "... [T = Space::Name]"
  name = name.substr(name.rfind("T = ") + 4);
  name.remove_suffix(1);
  if (auto space = name.rfind("::"); space != std::string_view::npos) name.remove_prefix(space + 2);
  return name;
}
