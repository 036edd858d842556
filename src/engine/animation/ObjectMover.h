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
    friend bool operator==(const Place&, const Place&) = default;
  };

  SceneObject& object;
  Place moved, shown;
  Vector3 restingAt, restingScale;
  Quaternion restingTurn;
};
