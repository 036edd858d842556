// Hops over a thing in the level that wants a tap, and goes with it. While the screen is dark it is hidden.
#pragma once
#include <optional>

#include "engine/objects/SceneObject.h"

class Tutorial3dArrow : public Component {
 public:
  static Tutorial3dArrow& PointAt(SceneObject& thing, float higher = 0);  // than usual, as it has a sign
  static Tutorial3dArrow& PointAt(SceneObject& thing, Vector3 place);     // in the world
  SceneObject* Target() const { return _tracker.Get(); }
  void OnLateFrame() override;

 private:
  Ref<SceneObject> _tracker;
  float higher = 0;
  std::optional<Vector3> place;
};
