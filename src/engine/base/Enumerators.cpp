#include "engine/base/Enumerators.h"

#include <algorithm>
#include <cctype>

// "… V = <Ends::Elastic, Ends::Firm, (Ends)2, (Ends)3>]"
std::vector<std::string_view> SplitEnumerators(const char* list) {
  std::string_view text = list;
  text = text.substr(text.rfind(" = <") + 4);
  std::vector<std::string_view> names;
  while (!text.empty()) {
    auto value = text.substr(0, text.find_first_of(",>"));
    text.remove_prefix(std::min(text.size(), value.size() + 2));
    auto name = value.substr(value.rfind(':') + 1);
    names.push_back(name.find(')') == name.npos ? name : "");
  }
  return names;
}

std::optional<int64_t> FindEnumerator(const char* list, std::string_view name) {
  auto names = SplitEnumerators(list);
  auto isMeant = [&](std::string_view one) {  // "grey" may stand for Grey
    return one.size() == name.size() && !name.empty() && std::tolower(one[0]) == std::tolower(name[0]) &&
           one.substr(1) == name.substr(1);
  };
  auto found = std::ranges::find_if(names, isMeant);
  return found == names.end() ? std::nullopt : std::optional(found - names.begin());
}
