// A bar in its frame. Like any picture it has its share in `fill` and its colour in `tint`.
#pragma once
#include "engine/ui/Picture.h"

class Bar : public Picture {
 public:
  SpriteRef frame, knob;
  std::optional<Colour> emptyTint;  // of what is still to be filled, in place of the frame's own

  float ShareAt(float x) const;  // that has the knob at this place

  std::optional<float> Measure(int) override { return {}; }
  void Draw(Canvas& canvas, const TextGround& ground) override;
};
