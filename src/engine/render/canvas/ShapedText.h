// One text with its letters in a row, for any size, colour and room. Lengths are shares of the letter size.
#pragma once
#include <map>

#include "engine/render/canvas/RichText.h"
#include "engine/render/canvas/TextLayout.h"

struct ShapedText {
  static constexpr float kPictureSize = 1.25f;  // of a sprite in the line

  struct Item {
    uint32_t glyph;
    float advance;
    Vector2 offset;
    uint8_t face;
    uint16_t span;
    bool isSpace = false, endsLine = false;
    bool canBreak = false;  // before this item
  };
  RichText text;
  std::vector<Item> items;
  std::map<uint16_t, SpriteRef> sprites;  // by their span

  float Width(const TextStyle& style) const;  // unshrunk, on one line
  TextLayout LayOut(const TextStyle& style, const TextRoom& room, float capitalHeight) const;
};
