// Keeps an element over a thing in the level: a bubble over a guest, a price over a plate. It is placed after
// all movement and before drawing, so it never lags behind.
#pragma once
#include "engine/objects/SceneObject.h"

class FollowsWorld : public Component {
 public:
  Ref<SceneObject> target;
  Vector3 point;  // in the target's own space; without a target, in the world's
  Vector2 shift;  // from there, in canvas units
  Vector2 pivot{.5f,
                .5f};  // the element's own point that stands there: {.5, 1} is the middle of its lower edge

  void Place();  // at once
  void OnEnable() override;
  void OnDisable() override;
};
