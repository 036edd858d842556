#include "packing/Drawings.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"

namespace {

std::string Attribute(std::string_view element, std::string_view name) {
  auto start = element.find(fmt::format(" {}=\"", name));
  if (start == element.npos) return "0";
  start += name.size() + 3;
  return std::string(element.substr(start, element.find('"', start) - start));
}

}  // namespace

Drawings::Drawings(const std::map<std::string, std::string>& sources, const std::string& iconFolder) {
  for (auto& [file, text] : sources) {
    if (file.starts_with("sprites/") && file.ends_with(".svg")) {
      own[std::string_view(file).substr(8, file.size() - 12)] = text;
    }
  }
  if (auto tokens = sources.find("look/tokens.json"); tokens != sources.end()) {
    auto colours = nlohmann::json::parse(tokens->second).value("colours", nlohmann::json::object());
    for (auto& [path, colour] : colours.flatten().items()) {
      if (colour.is_string()) tokenColours[Replace(path.substr(1), "/", ".")] = colour;
    }
  }
  iconText = ReadFile(iconFolder + "/icons.json").value_or("");
  ReadIcons();
  if (icons.empty()) Log::Error("{} has no icons: run scripts/set-up", iconFolder);
}

// The file has 25 MB and one name or drawing a line, so its lines are found instead of parsing everything:
//		"gem-stone": {
//			"body": "<path …/>"
void Drawings::ReadIcons() {
  std::string_view rest = iconText, name;
  while (!rest.empty()) {
    auto line = rest.substr(0, rest.find('\n'));
    rest.remove_prefix(std::min(rest.size(), line.size() + 1));
    if (line.starts_with("\t\t\"") && line.ends_with("\": {")) {
      name = line.substr(3, line.size() - 7);
    } else if (line.starts_with("\t\t\t\"body\": ") || line.starts_with("\t\t\t\"parent\": ")) {
      auto value = line.substr(line.find(' ') + 1);
      if (value.ends_with(',')) value.remove_suffix(1);
      icons[name] = value;
    }
  }
}

std::string Drawings::Svg(std::string_view name) const {
  if (auto drawing = own.find(name); drawing != own.end())
    return WithSprites(WithColours(std::string(drawing->second)));
  std::string value = nlohmann::json::parse(icons.at(name));
  if (!value.starts_with('<')) return Svg(value);  // another name of that icon
  return fmt::format(
      R"(<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="128" height="128" viewBox="0 0 128 128">{}</svg>)",
      value);
}

std::string Drawings::WithColours(std::string svg) const {
  for (size_t start = 0; (start = svg.find("\"$", start)) != svg.npos; ++start) {
    size_t end = svg.find('"', start + 1);
    auto name = svg.substr(start + 2, end - start - 2);
    auto colour = tokenColours.find(name);
    if (colour == tokenColours.end()) {
      Log::Error("tokens.json has no colour {} for a drawing", name);
    } else {
      svg.replace(start + 1, end - start - 1, colour->second);
    }
  }
  return svg;
}

std::string Drawings::WithSprites(std::string_view svg) const {
  std::string result;
  for (int count = 0;; ++count) {
    size_t start = svg.find("<sprite "), end = svg.find("/>", start);
    result += svg.substr(0, start);
    if (end == svg.npos) return result;
    auto element = svg.substr(start, end - start);
    svg.remove_prefix(end + 2);
    auto name = Attribute(element, "name");
    if (!Has(name)) {
      Log::Error("There is no sprite {} for a drawing", name);
      continue;
    }
    auto part = Svg(name);
    for (std::string_view mark : {"id=\"", "url(#", "href=\"#"})
      part = Replace(std::move(part), mark, fmt::format("{}part{}-", mark, count));
    auto size = Attribute(element, "size");
    part.replace(part.find(" width=\""), part.find(" viewBox") - part.find(" width=\""),
                 fmt::format(" x=\"{}\" y=\"{}\" width=\"{}\" height=\"{}\"", Attribute(element, "x"),
                             Attribute(element, "y"), size, size));
    result += part;
  }
}
