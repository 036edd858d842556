// Ground that keeps marks for a while where a finger walks on it: left and right, and now and then of
// somebody else.
#pragma once
#include "level/LevelScene.h"

class DecalPlacer : public Component {
 public:
  void Place(const LevelPlan::Footprints& plan, LevelScene& scene);

 private:
  void PlaceDecal(Vector3 place);
  void Step(SceneObject& foot, Vector3 place);

  LevelPlan::Footprints plan;
  int steps = 0;
  Vector3 lastPlace;
  Quaternion heading = Quaternion::About({0, 1, 0}, 180);  // away from the restaurant
};
