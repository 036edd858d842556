#include "engine/base/Colour.h"

#include <charconv>
#include <cstdint>

std::optional<Colour> ParseColour(std::string_view text) {
  if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return {};
  uint32_t value = 0;
  const char* last = text.data() + text.size();
  auto [end, error] = std::from_chars(text.data() + 1, last, value, 16);
  if (error != std::errc() || end != last) return {};
  if (text.size() == 7) value = value << 8 | 255;
  auto part = [&](int shift) { return float(value >> shift & 255) / 255; };
  return Colour{part(24), part(16), part(8), part(0)};
}
