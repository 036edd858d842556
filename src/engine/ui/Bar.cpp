#include "engine/ui/Bar.h"

#include <algorithm>

#include "engine/render/canvas/Canvas.h"
#include "engine/ui/Element.h"

COMPONENT(Bar)

static constexpr float kInset = 6, kLip = 2;  // of the filling in the frame

void Bar::Draw(Canvas& canvas, const TextGround&) {
  Vector2 size = Host().Size();
  float share = std::clamp(fill, 0.f, 1.f);
  if (frame) canvas.DrawSprite(*frame, {0, 0, size.x, size.y});
  float height = size.y - 2 * kInset - kLip;
  if (sprite && share > 0) {
    float width = std::max(height, (size.x - 2 * kInset) * share);
    canvas.DrawSprite(*sprite, {kInset, kInset, width, height}, {.tint = tint});
  }
  if (knob) {
    Vector2 knobSize = knob->size * .9f;
    float left = (size.x - knobSize.x * .7f) * share - knobSize.x * .15f;
    canvas.DrawSprite(*knob, {left, (size.y - knobSize.y) / 2, knobSize.x, knobSize.y});
  }
}
