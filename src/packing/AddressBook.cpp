#include "packing/AddressBook.h"

#include <algorithm>
#include <sstream>

#include "engine/base/Log.h"
#include "engine/base/Text.h"

std::optional<std::string> Fit(std::string_view pattern, std::string_view text) {
  size_t star = pattern.find('*');
  if (star == pattern.npos) return pattern == text ? std::optional("") : std::nullopt;
  if (!text.starts_with(pattern.substr(0, star))) return {};
  auto after = pattern.substr(star + 1);
  for (size_t end = star; end <= text.size(); ++end) {
    if (auto later = Fit(after, text.substr(end))) {
      return after.contains('*') ? later : std::string(text.substr(star, end - star));
    }
    if (end < text.size() && text[end] == '/') break;
  }
  return {};
}

AddressBook::AddressBook(std::string_view text) {
  std::istringstream stream{std::string(text)};
  for (std::string line; std::getline(stream, line);) {
    if (!line.empty() && !line.starts_with('#')) ReadLine(line);
  }
}

void AddressBook::ReadLine(const std::string& line) {
  size_t equals = line.find(" = ");
  if (equals == line.npos) return Log::Error("addresses.txt: no \" = \" in: {}", line);
  auto address = line.substr(0, equals), source = line.substr(equals + 3);
  if (address == "host") {
    host = source;
  } else if (address.starts_with("words ")) {
    words[address.substr(6)] = source;
  } else if (address.starts_with("label ")) {
    std::istringstream patterns(source);
    for (std::string pattern; patterns >> pattern;) labels.emplace_back(pattern, address.substr(6));
  } else {
    size_t space = source.find(' ');
    lines.push_back({address, source.substr(0, space), source.substr(space + 1)});
  }
}

std::string AddressBook::WithWords(std::string source) const {
  for (size_t at; (at = source.find('$')) != source.npos;) {
    auto name = source.substr(at + 1, source.find(' ', at) - at - 1);
    auto known = words.find(name);
    if (known == words.end()) Log::Error("addresses.txt: there are no words {}", name);
    source.replace(at, name.size() + 1, known == words.end() ? "" : known->second);
  }
  return source;
}

void AddressBook::Expand(const std::vector<std::string>& asked) {
  std::vector<Line> expanded;
  for (auto& line : lines) {
    bool isModel = line.kind == "model" || line.kind == "picture";
    if (!line.address.contains('*') || (line.source.contains('*') && !isModel)) {
      expanded.push_back({line.address, line.kind, WithWords(line.source)});
      continue;
    }
    for (auto& address : asked) {
      auto star = Fit(line.address, address);
      if (star) expanded.push_back({address, line.kind, WithWords(Replace(line.source, "*", *star))});
    }
  }
  lines = std::move(expanded);
}

std::vector<std::string> AddressBook::AddressesOf(std::string_view kind, std::string_view source) const {
  std::vector<std::string> addresses;
  for (auto& line : lines) {
    if (line.kind != kind) continue;
    if (auto star = Fit(line.source, source)) addresses.push_back(Replace(line.address, "*", *star));
  }
  return addresses;
}

std::vector<std::string> AddressBook::SourcesOf(std::string_view kind, std::string_view address) const {
  std::vector<std::string> sources;
  for (auto& line : lines) {
    if (line.kind != kind) continue;
    if (auto star = Fit(line.address, address)) sources.push_back(Replace(line.source, "*", *star));
  }
  return sources;
}

std::string AddressBook::LabelOf(std::string_view address) const {
  auto label =
      std::ranges::find_if(labels, [&](auto& entry) { return Fit(entry.first, address).has_value(); });
  return label == labels.end() ? "" : label->second;
}
