#include "engine/ui/ScrollBar.h"

#include <algorithm>

#include "engine/base/Time.h"
#include "engine/content/Content.h"
#include "engine/render/canvas/Canvas.h"
#include "engine/ui/Element.h"

COMPONENT(ScrollBar)

namespace {

constexpr float kWidth = 12, kMargin = 6, kShortest = 70;
constexpr float kFadeSeconds = .4f;
constexpr Colour kTint{.45f, .27f, .16f, .5f};

}  // namespace

ScrollBar& ScrollBar::AddTo(Element& view, bool isHorizontal) {
  auto& element = view.AddChild<Element>("scrollBar");
  element.ChangeLayout() = {.size = {kFill, kFill}, .isAnchored = true};
  element.isTouchable = false;
  element.alpha = 0;
  auto& bar = element.Add<ScrollBar>();
  bar.isHorizontal = isHorizontal;
  bar.thumb = Content::Get().Load<Sprite>("ui-bar-fill");
  return bar;
}

void ScrollBar::Show(float newAt, float newSeen, bool isMoving) {
  auto& element = Host();
  at = newAt;
  seen = newSeen;
  element.alpha = isMoving ? 1 : std::max(0.f, element.alpha - Time::RealDelta() / kFadeSeconds);
  Vector2 shift = element.ParentElement()->ContentShift();
  element.SetPosition({-shift.x, -shift.y, 0});  // it doesn't move with the content
}

void ScrollBar::Draw(Canvas& canvas, const TextGround&) {
  if (!thumb) return;
  Vector2 size = Host().Size();
  float track = size[isHorizontal ? 0 : 1] - 2 * kMargin;
  float first = std::clamp(at, 0.f, 1.f), last = std::clamp(at + seen, 0.f, 1.f);  // shrinks beyond the ends
  float length = std::max(kShortest, (last - first) * track);
  float start = kMargin + std::min(first * track, track - length);
  Rectangle place = isHorizontal ? Rectangle{start, size.y - kWidth, length, kWidth}
                                 : Rectangle{size.x - kWidth, start, kWidth, length};
  canvas.DrawSprite(*thumb, place, {.tint = kTint});
}
