// Ground that keeps a mark for a while where a finger touches it.
#pragma once
#include "level/LevelScene.h"

class DecalPlacer : public Component {
 public:
  void Place(const LevelPlan::Footprints& plan, LevelScene& scene);

 private:
  void PlaceDecal(Vector3 place);

  LevelPlan::Footprints plan;
};
