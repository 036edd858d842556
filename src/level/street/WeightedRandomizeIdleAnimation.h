// Lets somebody who stands around do something now and then: each time that the idle movement has ended.
#pragma once
#include "engine/objects/Component.h"
#include "level/LevelPlan.h"

class WeightedRandomizeIdleAnimation : public Component {
 public:
  std::vector<LevelPlan::WeightedIdle> idles;

  void OnCreate() override;

 private:
  void OnAnimationEnd();
};
