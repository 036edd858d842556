#include "engine/render/canvas/ShapedText.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float kLineStep = 1.3f;  // from line to line, of the letter size

// Lines as ranges of items. Lengths are shares of the style's letter size.
struct Line {
  size_t end = 0;
  float width = 0, letters = 1;  // the largest ones
};

float SizeOf(const RichText::Span& span, const TextStyle& style) {
  return span.size > 0 ? span.size / style.size : span.share;
}

std::vector<Line> BreakLines(const ShapedText& shaped, const TextStyle& style, float room, bool breaksWords) {
  std::vector<Line> lines;
  size_t start = 0, breakAt = 0;
  float x = 0, inked = 0, letters = 0, xAtBreak = 0, inkedAtBreak = 0;
  auto finish = [&](size_t end, float width) {
    lines.push_back({end, width, letters > 0 ? letters : 1});
    start = breakAt = end;
    letters = 0;
  };
  for (size_t i = 0; i < shaped.items.size(); ++i) {
    const ShapedText::Item& item = shaped.items[i];
    if (item.endsLine) {
      finish(i + 1, inked);
      x = inked = 0;
      continue;
    }
    if (item.canBreak && i > start) breakAt = i, xAtBreak = x, inkedAtBreak = inked;
    float size = SizeOf(shaped.text.spans[item.span], style);
    if (!item.isSpace && x + item.advance * size > room * 1.0001f && i > start &&
        (breakAt > start || breaksWords)) {
      if (breakAt == start) breakAt = i, xAtBreak = x, inkedAtBreak = inked;
      finish(breakAt, inkedAtBreak);
      x -= xAtBreak;
    }
    letters = std::max(letters, size);
    x += item.advance * size;
    if (!item.isSpace) inked = x;
  }
  finish(shaped.items.size(), inked);
  return lines;
}

float WidestOf(const std::vector<Line>& lines) { return std::ranges::max(lines, {}, &Line::width).width; }

float HeightOf(const std::vector<Line>& lines) {
  float height = 1 - kLineStep;
  for (const Line& line : lines) height += line.letters - 1 + kLineStep;
  return height;
}

// The first font is light for its size; the others are bold enough.
float WeightOf(int face, bool isBold) { return float((face == 0) + isBold) / 52; }

void Strike(TextLayout& layout, const Rectangle& box, const RichText::Span& span, uint16_t line) {
  if (!layout.strokes.empty()) {  // goes on
    TextLayout::Stroke& last = layout.strokes.back();
    if (last.line == line && last.colour == span.colour && std::abs(last.box.Right() - box.x) < .01f) {
      last.box.width += box.width;
      return;
    }
  }
  layout.strokes.push_back({box, span.colour, line});
}

TextLayout Arrange(const ShapedText& shaped, const TextStyle& style, const std::vector<Line>& lines,
                   float scale, float capitalHeight) {
  float size = style.size * scale;
  TextLayout layout;
  layout.style = style;
  layout.size = {WidestOf(lines) * size, HeightOf(lines) * size};
  layout.scale = scale;
  layout.letters.reserve(shaped.items.size());
  float top = 0;
  size_t i = 0;
  for (const Line& line : lines) {
    float x = 0, middle = top + line.letters * size / 2,
          baseline = middle + capitalHeight * line.letters * size / 2;
    auto index = uint16_t(layout.lines.size());
    for (; i < line.end; ++i) {
      const ShapedText::Item& item = shaped.items[i];
      const RichText::Span& span = shaped.text.spans[item.span];
      float letters = SizeOf(span, style) * size, width = item.advance * letters;
      if (!span.sprite.empty()) {
        const SpriteRef& sprite = shaped.sprites.at(item.span);
        float height = ShapedText::kPictureSize * letters;
        if (sprite) layout.pictures.push_back({sprite, {x, middle - height / 2, width, height}, index});
      } else if (!item.isSpace && !item.endsLine) {
        layout.letters.push_back({item.glyph, x + item.offset.x * letters, baseline + item.offset.y * letters,
                                  letters, WeightOf(item.face, span.isBold), span.colour, index, item.face});
      }
      if (span.isStruck) Strike(layout, {x, baseline - letters * .32f, width, letters * .1f}, span, index);
      x += width;
    }
    layout.lines.push_back(line.width * size);
    top += (line.letters - 1 + kLineStep) * size;
  }
  return layout;
}

}  // namespace

float ShapedText::Width(const TextStyle& style) const {
  return WidestOf(BreakLines(*this, style, INFINITY, false)) * style.size;
}

TextLayout ShapedText::LayOut(const TextStyle& style, const TextRoom& room, float capitalHeight) const {
  std::vector<Line> lines = BreakLines(*this, style, INFINITY, false);
  float width = WidestOf(lines) * style.size, scale = 1;
  if (room.width > 0 && width > room.width) {
    float least = room.breaks ? std::max(room.least, std::min(1.f, room.smallest / style.size)) : 0;
    scale = room.width / width;
    // Broken lines keep one size: all words fit, and all lines if the height is given.
    if (scale < least)
      for (scale = 1;; scale -= .04f) {
        bool isLast = scale < .5f;
        lines = BreakLines(*this, style, room.width / style.size / scale, isLast);
        bool fits = WidestOf(lines) * style.size * scale <= room.width * 1.001f &&
                    (room.height <= 0 || HeightOf(lines) * style.size * scale <= room.height);
        if (fits || isLast) break;
      }
  }
  return Arrange(*this, style, lines, scale, capitalHeight);
}
