// A bar in its frame. Like any picture it has its share in `fill` and its colour in `tint`.
#pragma once
#include "engine/ui/Picture.h"

class Bar : public Picture {
 public:
  SpriteRef frame, knob;

  float ShareAt(float x) const;  // that has the knob at this place

  std::optional<float> Measure(int) override { return {}; }
  void Draw(Canvas& canvas, const TextGround& ground) override;
};
