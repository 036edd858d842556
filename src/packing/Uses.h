// What the tables, the templates and the code ask for.
#pragma once
#include <functional>
#include <map>
#include <set>
#include <string>
#include <string_view>

class Uses {
 public:
  using IsSprite = std::function<bool(std::string_view name)>;
  explicit Uses(IsSprite isSprite) : isSprite(std::move(isSprite)) {}

  void AddQuoted(const std::string& file, std::string_view text);  // of a table or of code
  // Parts come before the templates that use them.
  void AddPart(const std::string& name, std::string_view text);
  void AddTemplate(std::string_view text);

  std::map<std::string, std::set<std::string>> addresses;  // with the files that name them
  std::map<std::string, float> sprites;                    // with the largest size a template draws them at

 private:
  IsSprite isSprite;
  std::map<std::string, float, std::less<>> partSizes;  // at which a part draws the sprite it is given
};
