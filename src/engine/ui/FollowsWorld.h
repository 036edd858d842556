// Keeps an element over a thing in the level: a bubble over a guest, a price over a plate. It is placed after
// all movement and before drawing, so it never lags behind. The element's own `pivot` stands there,
// and its motions count from there.
#pragma once
#include "engine/objects/SceneObject.h"

class FollowsWorld : public Component {
 public:
  Ref<SceneObject> target;
  Vector3 point;  // in the target's own space; without a target, in the world's
  Vector2 shift;  // from there, in canvas units

  virtual void SetPosition();  // at once; else once a frame
  void OnEnable() override;
  void OnDisable() override;
};
