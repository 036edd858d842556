// Darkens its element except for some holes, and keeps touches from what lies behind except in the holes: for
// lessons that want one button pressed. A hole follows its target every frame.
#pragma once
#include <functional>
#include <vector>

#include "engine/ui/Element.h"
#include "engine/ui/Graphic.h"

class Collider;

class HoledShade : public Graphic {
 public:
  using Place = std::function<Rectangle()>;  // on the canvas

  Colour colour{0, 0, 0, .6f};
  float roundness = 36;  // radius of the holes' corners

  void AddHole(Element& target);              // with the labels that stand out of it
  void AddHole(Collider& target);             // around a thing in the level
  void AddHole(Object& target, Place place);  // stays where it was when the target is gone
  void RemoveHole(Object& target);
  void Clear() { holes.clear(); }
  Rectangle HoleOver(const Object& target) const;  // in the element's units; empty if there is none

  void OnCreate() override { Host().catchesTouches = true; }
  bool CatchesAt(Vector2 point) const override;
  void Draw(Canvas& canvas, const TextGround& ground) override;

 private:
  struct Hole {
    Ref<Object> target;
    Place place;
    mutable Rectangle last;
  };
  Rectangle BoxOf(const Hole& hole) const;  // in the element's units
  void RoundCorners(Canvas& canvas, const Rectangle& box) const;

  std::vector<Hole> holes;
};
