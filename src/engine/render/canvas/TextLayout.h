// How a text looks, the room it has, and its letters in their places. Plain values; lengths are canvas units.
//
// Texts may hold <color=#rrggbb>, <size=40> or <size=80%>, <b>, <s> (struck out), each up to its closing tag,
// and <sprite=name>. Any other tag is shown as it is written.
#pragma once
#include <cstdint>
#include <optional>
#include <vector>

#include "engine/content/Sprite.h"

struct TextStyle {
  float size = 32;
  Colour colour{};
  float outline = 0;
  Colour outlineColour{0, 0, 0, 1};
  bool isRich = true;  // false shows tags as they are written: player names
};

// A text that is too wide shrinks to `least` of its size, then breaks into lines.
struct TextRoom {
  float width = 0;   // 0: any
  float height = 0;  // broken lines shrink until they all fit; 0: any
  float least = .75f;
  float smallest = 28;  // a text that can break doesn't shrink below this size
  bool breaks = true;   // false: one line, shrunk as far as it must
};

struct TextLayout {
  struct Letter {
    uint32_t glyph;
    float x, y;  // where its baseline begins, from the line's left end and the block's top
    float size;
    float weight;                  // how much it grows on each side, as a share of its size
    std::optional<Colour> colour;  // in place of the style's
    uint16_t line;
    uint8_t face;
  };
  struct Picture {
    SpriteRef sprite;
    Rectangle box;
    uint16_t line;
  };
  struct Stroke {  // strikes letters out
    Rectangle box;
    std::optional<Colour> colour;
    uint16_t line;
  };

  TextStyle style;           // colours may still be changed
  Vector2 size;              // of the whole block
  float scale = 1;           // how far it was shrunk
  std::vector<float> lines;  // their widths
  std::vector<Letter> letters;
  std::vector<Picture> pictures;
  std::vector<Stroke> strokes;
};
