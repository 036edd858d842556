// Where guests throw their goods into the treasure.
#pragma once
#include <vector>

#include "engine/objects/Scene.h"
#include "level/LevelPlan.h"

struct ProgressEventContributionPointPosition : Component {
  Spot spot;
  bool isFree = true;
};

class ProgressEventContributionPoint : public Component, public Published<ProgressEventContributionPoint> {
 public:
  void Place(const LevelPlan::Treasure& plan);

  // The first free one, or the first of all when none is free. Null if the level has none.
  ProgressEventContributionPointPosition* GetOfferingPoint() const;
  Vector3 Treasure() const;  // what they aim at

 private:
  LevelPlan::Treasure plan;
  std::vector<Ref<ProgressEventContributionPointPosition>> points;
};
