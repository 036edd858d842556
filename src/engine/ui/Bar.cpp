#include "engine/ui/Bar.h"

#include <algorithm>

#include "engine/render/canvas/Canvas.h"
#include "engine/ui/Element.h"

COMPONENT(Bar)

static constexpr float kInset = 6, kLip = 2;  // of the filling in the frame
static constexpr float kKnobSize = .9f;
static constexpr float kKnobInside = .35f;  // so much of it stays in the bar at the ends, from its middle

void Bar::Draw(Canvas& canvas, const TextGround&) {
  Vector2 size = Host().Size();
  float share = std::clamp(fill, 0.f, 1.f);
  if (frame) canvas.DrawSprite(*frame, {0, 0, size.x, size.y});
  float height = size.y - 2 * kInset - kLip;
  if (sprite && emptyTint)
    canvas.DrawSprite(*sprite, {kInset, kInset, size.x - 2 * kInset, height}, {.tint = *emptyTint});
  if (sprite && share > 0) {
    float width = std::max(height, (size.x - 2 * kInset) * share);
    canvas.DrawSprite(*sprite, {kInset, kInset, width, height}, {.tint = tint});
  }
  if (knob) {
    Vector2 knobSize = knob->size * kKnobSize;
    float inset = knobSize.x * kKnobInside, middle = Mix(inset, size.x - inset, share);
    canvas.DrawSprite(*knob, {middle - knobSize.x / 2, (size.y - knobSize.y) / 2, knobSize.x, knobSize.y});
  }
}

float Bar::ShareAt(float x) const {
  float inset = knob ? knob->size.x * kKnobSize * kKnobInside : 0;
  return (x - inset) / (Host().Size().x - 2 * inset);
}
