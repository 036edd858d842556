// How a sprite is drawn.
#pragma once
#include "engine/base/Colour.h"

struct SpriteStyle {
  enum Filling { Whole, FromLeft, FromBottom, Clockwise };

  Colour tint{};  // multiplied
  Filling filling = Whole;
  float fill = 1;  // the share that is shown; of a sprite with an arc, the arc's share in `arcColour`
  Colour arcColour{};
  float grey = 0;     // 1: without colours
  float outline = 0;  // drawn around the art: "selected"
  Colour outlineColour{};
};
