#include "packing/AddressBook.h"

#include <algorithm>
#include <sstream>

#include "engine/base/Log.h"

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

std::string WithStar(std::string pattern, std::string_view star) {
  for (size_t at = 0; (at = pattern.find('*', at)) != pattern.npos; at += star.size())
    pattern.replace(at, 1, star);
  return pattern;
}

AddressBook::AddressBook(std::string_view text) {
  std::istringstream stream{std::string(text)};
  for (std::string line; std::getline(stream, line);) {
    if (line.empty() || line.starts_with('#')) continue;
    size_t equals = line.find(" = "), space = line.find(' ', equals + 3);
    if (equals == line.npos) {
      Log::Error("addresses.txt: no \" = \" in: {}", line);
    } else if (line.starts_with("host ")) {
      host = line.substr(equals + 3);
    } else if (line.starts_with("label ")) {
      std::istringstream patterns(line.substr(equals + 3));
      for (std::string pattern; patterns >> pattern;)
        labels.emplace_back(pattern, line.substr(6, equals - 6));
    } else {
      auto address = line.substr(0, equals);
      address.erase(address.find_last_not_of(' ') + 1);
      lines.push_back({address, line.substr(equals + 3, space - equals - 3), line.substr(space + 1)});
    }
  }
}

std::vector<std::string> AddressBook::AddressesOf(std::string_view kind, std::string_view source) const {
  std::vector<std::string> addresses;
  for (auto& line : lines) {
    if (line.kind != kind) continue;
    if (auto star = Fit(line.source, source)) addresses.push_back(WithStar(line.address, *star));
  }
  return addresses;
}

std::string AddressBook::LabelOf(std::string_view address) const {
  auto label =
      std::ranges::find_if(labels, [&](auto& entry) { return Fit(entry.first, address).has_value(); });
  return label == labels.end() ? "" : label->second;
}
