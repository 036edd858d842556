#include "engine/ui/HoledShade.h"

#include <algorithm>

#include "engine/render/Collider.h"
#include "engine/render/canvas/Canvas.h"
#include "engine/ui/Picture.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Text.h"

COMPONENT(HoledShade)

// Labels and badges can hang over the target's edge, and belong to it; a glow round it doesn't.
static std::vector<Element*> PartsOf(Element& target) {
  std::vector<Text*> labels;
  std::vector<Picture*> pictures;
  target.CollectBelow(labels);
  target.CollectBelow(pictures);
  std::vector<Element*> parts;
  for (auto* label : labels) parts.push_back(&label->Host());
  for (auto* picture : pictures) {
    if (picture->Host().Size().x < target.Size().x) parts.push_back(&picture->Host());
  }
  std::erase_if(parts, [](auto* part) { return !part->IsActiveInTree(); });
  return parts;
}

void HoledShade::AddHole(Element& target) {
  AddHole(target, [&target] {
    Vector2 start = target.ToCanvas({}), end = target.ToCanvas(target.Size());
    for (auto* part : PartsOf(target)) {
      Vector2 first = part->ToCanvas({}), last = part->ToCanvas(part->Size());
      start = {std::min(start.x, first.x), std::min(start.y, first.y)};
      end = {std::max(end.x, last.x), std::max(end.y, last.y)};
    }
    return Rectangle{start.x, start.y, end.x - start.x, end.y - start.y};
  });
}

void HoledShade::AddHole(Collider& target) {
  AddHole(target, [&target] { return ScreenRoot::Get().BoxOver(target.WorldBounds()); });
}

void HoledShade::AddHole(Object& target, Place place) {
  RemoveHole(target);
  holes.push_back({&target, std::move(place), {}});
}

void HoledShade::RemoveHole(Object& target) {
  std::erase_if(holes, [&](auto& hole) { return hole.target == Ref(&target); });
}

Rectangle HoledShade::HoleOver(const Object& target) const {
  auto hole = std::ranges::find_if(holes, [&](auto& hole) { return hole.target.Get() == &target; });
  return hole == holes.end() ? Rectangle() : BoxOf(*hole);
}

Rectangle HoledShade::BoxOf(const Hole& hole) const {
  if (hole.target) hole.last = hole.place();
  Vector2 start = Host().FromCanvas({hole.last.x, hole.last.y});
  Vector2 end = Host().FromCanvas({hole.last.Right(), hole.last.Bottom()});
  return {start.x, start.y, end.x - start.x, end.y - start.y};
}

bool HoledShade::CatchesAt(Vector2 point) const {
  return std::ranges::none_of(holes, [&](auto& hole) { return BoxOf(hole).Contains(point); });
}

// A bubble that fades in needs no light before it can be seen.
static bool IsSeen(const Object* target) {
  auto* element = dynamic_cast<const Element*>(target);
  return !element || element->AlphaInTree() > .5f;
}

void HoledShade::Draw(Canvas& canvas, const TextGround&) {
  Vector2 size = Host().Size();
  std::vector<Rectangle> boxes;
  std::vector<float> rows{0, size.y};
  for (auto& hole : holes) {
    Rectangle box = BoxOf(hole).Within({0, 0, size.x, size.y});
    if (box.width <= 0 || box.height <= 0 || !IsSeen(hole.target.Get())) continue;
    boxes.push_back(box);
    rows.insert(rows.end(), {box.y, box.Bottom()});
  }
  std::ranges::sort(rows);
  std::ranges::sort(boxes, {}, &Rectangle::x);

  // Stripes from one edge of a hole to the next; in each, the shade goes on from hole to hole.
  for (size_t i = 0; i + 1 < rows.size(); ++i) {
    float top = rows[i], height = rows[i + 1] - top, x = 0;
    if (height <= 0) continue;
    for (auto& box : boxes) {
      if (box.y > top || box.Bottom() <= top) continue;
      if (box.x > x) canvas.DrawRectangle({x, top, box.x - x, height}, colour);
      x = std::max(x, box.Right());
    }
    if (x < size.x) canvas.DrawRectangle({x, top, size.x - x, height}, colour);
  }
  auto isWithinAnother = [&](const Rectangle& box) {
    return std::ranges::any_of(boxes, [&](const Rectangle& other) {
      return other.x < box.x && other.y < box.y && other.Contains({box.Right(), box.Bottom()});
    });
  };
  for (auto& box : boxes) {
    if (!isWithinAnother(box)) RoundCorners(canvas, box);
  }
}

// Fills each corner of the hole around a quarter of a circle.
void HoledShade::RoundCorners(Canvas& canvas, const Rectangle& box) const {
  float radius = std::min({roundness, box.width / 2, box.height / 2});
  for (int corner = 0; corner < 4; ++corner) {
    bool isRight = corner == 1 || corner == 2, isBelow = corner >= 2;
    canvas.Save();
    canvas.Move(
        {isRight ? box.Right() - radius : box.x + radius, isBelow ? box.Bottom() - radius : box.y + radius});
    canvas.Clip({isRight ? 0 : -radius, isBelow ? 0 : -radius, radius, radius});
    canvas.DrawArc({.centre = {}, .inner = radius, .outer = radius * 1.5f}, 1, colour);
    canvas.Restore();
  }
}
