// The drawings of the installed icon package.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>

class IconSet {
 public:
  explicit IconSet(const std::string& folder);  // logs an error if there is no package

  bool Has(std::string_view name) const { return entries.contains(name); }
  std::string Svg(std::string_view name) const;

 private:
  std::string text;  // of the package's icons.json
  std::unordered_map<std::string_view, std::string_view>
      entries;  // the icon's body, or the name it is an alias of
};
