#include "engine/base/Enumerators.h"

#include <algorithm>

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
  auto found = std::ranges::find(names, name);
  return found == names.end() || name.empty() ? std::nullopt : std::optional(found - names.begin());
}
