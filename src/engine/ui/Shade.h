// A plain colour.
#pragma once
#include "engine/ui/Graphic.h"

class Shade : public Graphic {
 public:
  Colour colour;

  void Draw(Canvas& canvas, const TextGround& ground) override;
};
