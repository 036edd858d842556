// The canvas's drawing of texts.
#include <algorithm>

#include "engine/render/canvas/Canvas.h"

void Canvas::DrawText(const TextLayout& text, const Rectangle& box, Vector2 align) {
  const TextStyle& style = text.style;
  Vector2 top{box.x, box.y + std::max(0.f, box.height - text.size.y) * align.y};
  float around = style.size;  // letters reach out of their lines
  if (!IsVisible({top.x - around, top.y - around, std::max(box.width, text.size.x) + 2 * around,
                  text.size.y + 2 * around}))
    return;
  auto startOf = [&](int line) {
    return top + Vector2{std::max(0.f, box.width - text.lines[line]) * align.x, 0};
  };
  auto paint = [&](float outline, float down, std::optional<Colour> colour) {
    for (const TextLayout::Letter& letter : text.letters)
      DrawLetter(letter, startOf(letter.line) + Vector2{0, down}, outline,
                 colour ? *colour : letter.colour.value_or(style.colour));
    for (const TextLayout::Stroke& stroke : text.strokes) {
      Vector2 start = startOf(stroke.line) + Vector2{stroke.box.x - outline, stroke.box.y - outline + down};
      DrawRectangle({start.x, start.y, stroke.box.width + 2 * outline, stroke.box.height + 2 * outline},
                    colour ? *colour : stroke.colour.value_or(style.colour));
    }
  };
  if (style.outline > 0) {  // all outlines lie below all letters
    paint(style.outline, std::max(2.f, .7f * style.outline), style.outlineColour);
    paint(style.outline, 0, style.outlineColour);
  }
  paint(0, 0, {});
  for (const TextLayout::Picture& picture : text.pictures) {
    Vector2 start = startOf(picture.line) + Vector2{picture.box.x, picture.box.y};
    DrawSprite(*picture.sprite, {start.x, start.y, picture.box.width, picture.box.height});
  }
}

void Canvas::DrawLetter(const TextLayout::Letter& letter, Vector2 line, float outline, Colour colour) {
  using Glyph = Fonts::Glyph;
  const Glyph* glyph = fonts.FindGlyph(letter);
  if (!glyph) return;
  // The picture has `kSize` pixels for a letter size, whatever that is now.
  float unit = letter.size / Glyph::kSize, pixel = 1 / (unit * states.back().PixelsPerUnit());
  float wider = std::min((outline + letter.size * letter.weight) / unit, Glyph::kSpread - pixel);
  Brush brush = MakeBrush(colour);
  brush.corner.page = uint8_t(glyph->place->page * SpriteAtlas::kLevels);
  brush.corner.edge = Byte(.5f - wider / (2 * Glyph::kSpread));
  brush.corner.slope = uint8_t(std::clamp(2 * 2 * Glyph::kSpread / pixel, 1.f, 255.f));

  float cut = Glyph::kSpread - wider - pixel;  // the clear part of the picture's margin
  Vector2 size = glyph->size - Vector2{2 * cut, 2 * cut}, start = glyph->offset + Vector2{cut, cut};
  Vector2 at = line + Vector2{letter.x, letter.y} + start * unit;
  constexpr float kShare = 1.f / SpriteAtlas::kPageSize;
  AddQuad({at.x, at.y, size.x * unit, size.y * unit},
          {(float(glyph->place->x) + cut) * kShare, (float(glyph->place->y) + cut) * kShare, size.x * kShare,
           size.y * kShare},
          brush);
}
