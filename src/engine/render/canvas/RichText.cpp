#include "engine/render/canvas/RichText.h"

#include "engine/base/Numbers.h"

// False: no tag that this text knows.
static bool Open(std::string_view name, std::string_view value, RichText::Span& span) {
  if (name == "b" && value.empty()) return span.isBold = true;
  if (name == "s" && value.empty()) return span.isStruck = true;
  if (name == "color") {
    auto colour = ParseColour(value);
    if (colour) span.colour = colour;
    return colour.has_value();
  }
  if (name != "size" || value.empty()) return false;
  bool isShare = value.back() == '%';
  float size = float(ParseNumber(value.substr(0, value.size() - isShare)).value_or(0));
  if (size <= 0) return false;
  span.size = isShare ? 0 : size;
  span.share = isShare ? size / 100 : 1;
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
