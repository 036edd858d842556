// What the tables, the templates and the code ask for.
#pragma once
#include <functional>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

class Uses {
 public:
  using IsSprite = std::function<bool(std::string_view name)>;
  explicit Uses(IsSprite isSprite) : isSprite(std::move(isSprite)) {}

  void AddQuoted(const std::string& file, std::string_view text);               // of a table or of code
  void AddTemplates(const std::map<std::string, std::string_view>& templates);  // all, by their names

  std::map<std::string, std::set<std::string>> addresses;  // with the files that name them
  std::map<std::string, float> sprites;                    // with the largest size a template draws them at

 private:
  void AddNumbers(const std::string& name, std::string_view text);
  void AddPart(const std::string& name, std::string_view text);
  void AddTemplate(const std::string& name, std::string_view text);
  float SizeIn(const std::vector<std::string_view>& words, const std::string& user);

  IsSprite isSprite;
  // The largest number given to a part for each of its parameters.
  std::map<std::string, std::map<std::string, float>> numbers;
  std::map<std::string, float, std::less<>> partSizes;  // at which a part draws the sprite it is given
};
