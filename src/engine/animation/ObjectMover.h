// Moves any scene object by its place, turn and size. They count from where the object was when it began to
// move.
#pragma once
#include "engine/animation/Animatable.h"
#include "engine/objects/SceneObject.h"

class ObjectMover : public Animatable {
 public:
  explicit ObjectMover(SceneObject& object) : object(object) {}

  // x, y, z; turnX, turnY, turnZ in degrees, and turn, which is turnZ; scale
  std::optional<Property> FindProperty(std::string_view name) override;
  void OnAnimated() override;

 private:
  struct Place {
    Vector3 at, turn;
    float scale = 1;
  };

  SceneObject& object;
  Place moved, shown;
  // Where the object rests, and where this has put it: if it is elsewhere, the game's code has moved it.
  Vector3 restingAt, putAt, restingScale{1, 1, 1}, putScale{1, 1, 1};
  Quaternion restingTurn, putTurn;
};
