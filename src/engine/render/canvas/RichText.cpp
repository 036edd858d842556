#include "engine/render/canvas/RichText.h"

#include <charconv>

// "#rrggbb" or "#rrggbbaa"
static std::optional<Colour> ReadColour(std::string_view text) {
  unsigned value = 0;
  if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return {};
  auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), value, 16);
  if (error != std::errc() || end != text.data() + text.size()) return {};
  if (text.size() == 7) value = value << 8 | 255;
  auto part = [&](int shift) { return float(value >> shift & 255) / 255; };
  return Colour{part(24), part(16), part(8), part(0)};
}

static std::optional<float> ReadNumber(std::string_view text) {
  float value = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  if (error != std::errc() || end != text.data() + text.size() || value <= 0) return {};
  return value;
}

// False: no tag that this text knows.
static bool Open(std::string_view name, std::string_view value, RichText::Span& span) {
  if (name == "b" && value.empty()) return span.isBold = true;
  if (name == "s" && value.empty()) return span.isStruck = true;
  if (name == "color") {
    auto colour = ReadColour(value);
    if (colour) span.colour = colour;
    return colour.has_value();
  }
  if (name != "size" || value.empty()) return false;
  bool isShare = value.back() == '%';
  auto size = ReadNumber(value.substr(0, value.size() - isShare));
  if (!size) return false;
  span.size = isShare ? 0 : *size;
  span.share = isShare ? *size / 100 : 1;
  return true;
}

RichText RichText::Plain(std::string_view text) { return {std::string(text), {{.end = text.size()}}}; }

RichText RichText::Parse(std::string_view text) {
  if (text.find('<') == text.npos) return Plain(text);
  struct Opened {
    std::string_view name;
    Span before;
  };
  RichText rich;
  std::vector<Opened> open;
  Span now;
  auto finish = [&] {
    now.end = rich.plain.size();
    if (now.end > (rich.spans.empty() ? 0 : rich.spans.back().end)) rich.spans.push_back(now);
  };
  for (size_t i = 0; i < text.size();) {
    size_t close = text[i] == '<' ? text.find('>', i) : text.npos;
    if (close == text.npos) {
      rich.plain += text[i++];
      continue;
    }
    std::string_view tag = text.substr(i + 1, close - i - 1);
    size_t equals = std::min(tag.find('='), tag.size());
    std::string_view name = tag.substr(0, equals), value = tag.substr(std::min(equals + 1, tag.size()));
    Span next = now;
    if (name == "sprite" && !value.empty()) {
      finish();
      rich.plain += ' ';
      now.sprite = value;
      finish();
    } else if (Open(name, value, next)) {
      finish();
      open.push_back({name, now});
    } else if (!open.empty() && tag.starts_with('/') && open.back().name == tag.substr(1)) {
      finish();
      next = open.back().before;
      open.pop_back();
    } else {
      rich.plain += text[i++];
      continue;
    }
    now = next;
    i = close + 1;
  }
  finish();
  if (rich.spans.empty()) rich.spans.push_back(now);
  return rich;
}
