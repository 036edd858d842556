#include "engine/base/Text.h"

#include <cstdint>
#include <stdexcept>

namespace {

constexpr std::string_view kReplacement = "\xEF\xBF\xBD";

// The length of the well-formed character at the start of the text, or 0; then "broken" tells how many bytes
// of it belong to one replacement.
size_t CharacterLength(std::string_view text, size_t& broken) {
  auto byte = [&](size_t i) { return i < text.size() ? uint8_t(text[i]) : uint8_t(0); };
  uint8_t first = byte(0);
  broken = 1;
  if (first < 0x80) return 1;
  size_t length = first >= 0xC2 && first < 0xE0   ? 2
                  : first >= 0xE0 && first < 0xF0 ? 3
                  : first >= 0xF0 && first < 0xF5 ? 4
                                                  : 0;
  if (!length) return 0;
  uint8_t lowest = first == 0xE0 ? 0xA0 : first == 0xF0 ? 0x90 : 0x80;
  uint8_t highest = first == 0xED ? 0x9F : first == 0xF4 ? 0x8F : 0xBF;
  for (; broken < length; ++broken) {
    uint8_t next = byte(broken);
    if (next < lowest || next > highest) return 0;
    lowest = 0x80;
    highest = 0xBF;
  }
  return length;
}

size_t UnitsOf(char lead) { return uint8_t(lead) >= 0xF0 ? 2 : (uint8_t(lead) & 0xC0) == 0x80 ? 0 : 1; }

}  // namespace

size_t Utf16Length(std::string_view text) {
  size_t units = 0;
  for (char c : text) units += UnitsOf(c);
  return units;
}

std::string_view DropUtf16Start(std::string_view text, size_t units) {
  size_t end = 0;
  while (units > 0) {
    if (end == text.size()) throw std::out_of_range("the text is too short");
    units -= std::min(units, UnitsOf(text[end++]));
    while (end < text.size() && UnitsOf(text[end]) == 0) ++end;
  }
  return text.substr(end);
}

std::string_view DropUtf16End(std::string_view text, size_t units) {
  while (units > 0) {
    if (text.empty()) throw std::out_of_range("the text is too short");
    units -= std::min(units, UnitsOf(text.back()));
    text.remove_suffix(1);
  }
  return text;
}

std::string ToValidUtf8(std::string_view bytes) {
  std::string valid;
  while (!bytes.empty()) {
    size_t broken = 0, length = CharacterLength(bytes, broken);
    valid += length ? bytes.substr(0, length) : kReplacement;
    bytes.remove_prefix(length ? length : broken);
  }
  return valid;
}

std::vector<std::string> Split(std::string_view text, char separator) {
  std::vector<std::string> parts(1);
  for (char c : text) {
    if (c == separator) {
      parts.emplace_back();
    } else {
      parts.back() += c;
    }
  }
  return parts;
}

std::string Replace(std::string text, std::string_view what, std::string_view with) {
  for (size_t at = 0; (at = text.find(what, at)) != std::string::npos; at += with.size()) {
    text.replace(at, what.size(), with);
  }
  return text;
}

std::string Compose(std::string_view form, const std::vector<std::string>& values) {
  std::string text;
  for (size_t i = 0; i < form.size(); ++i) {
    char c = form[i];
    if ((c == '{' || c == '}') && i + 1 < form.size() && form[i + 1] == c) {
      text += form[i++];
    } else if (c == '{' && form.find('}', i) != std::string_view::npos) {
      size_t end = form.find('}', i);
      text += values.at(size_t(std::stoul(std::string(form.substr(i + 1, end - i - 1)))));
      i = end;
    } else {
      text += c;
    }
  }
  return text;
}
