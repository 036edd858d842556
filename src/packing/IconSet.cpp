#include "packing/IconSet.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "engine/base/Files.h"
#include "engine/base/Log.h"

// The file has 25 MB and one name or drawing a line, so its lines are found instead of parsing everything:
//		"gem-stone": {
//			"body": "<path …/>"
IconSet::IconSet(const std::string& folder) {
  text = ReadFile(folder + "/icons.json").value_or("");
  std::string_view rest = text, name;
  while (!rest.empty()) {
    auto line = rest.substr(0, rest.find('\n'));
    rest.remove_prefix(std::min(rest.size(), line.size() + 1));
    if (line.starts_with("\t\t\"") && line.ends_with("\": {")) {
      name = line.substr(3, line.size() - 7);
    } else if (line.starts_with("\t\t\t\"body\": ") || line.starts_with("\t\t\t\"parent\": ")) {
      auto value = line.substr(line.find(' ') + 1);
      if (value.ends_with(',')) value.remove_suffix(1);
      entries[name] = value;
    }
  }
  if (entries.empty()) Log::Error("{} has no icons: run scripts/set-up", folder);
}

std::string IconSet::Svg(std::string_view name) const {
  std::string value = nlohmann::json::parse(entries.at(name));
  if (!value.starts_with('<')) return Svg(value);
  return fmt::format(
      R"(<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="128" height="128" viewBox="0 0 128 128">{}</svg>)",
      value);
}
