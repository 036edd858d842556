// The vector drawings that sprites are made of: the project's own and those of the installed icon package.
//
// An own drawing may show others, and take colours from look/tokens.json:
//
//   <sprite name="fish" x="10" y="20" size="96"/>
//   <rect width="96" height="8" fill="$button.primary.lip"/>
#pragma once
#include <map>
#include <string>
#include <string_view>
#include <unordered_map>

class Drawings {
 public:
  // Own drawings by their path, "sprites/ui-coin.svg"; logs an error if there is no icon package in the
  // folder.
  Drawings(const std::map<std::string, std::string>& sources, const std::string& iconFolder);

  bool Has(std::string_view name) const { return IsOwn(name) || icons.contains(name); }
  bool IsOwn(std::string_view name) const { return own.contains(name); }
  std::string Svg(std::string_view name) const;

 private:
  void ReadIcons();
  std::string WithColours(std::string svg) const;
  std::string WithSprites(std::string_view svg) const;

  std::map<std::string, std::string> tokenColours;  // "button.primary.lip"
  std::string iconText;                             // of the package's icons.json
  std::unordered_map<std::string_view, std::string_view> icons, own;
};
