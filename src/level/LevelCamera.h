// Looks down on the restaurant and scrolls along it under the player's finger, glides on and comes softly to
// its ends.
#pragma once
#include "engine/input/Touches.h"
#include "engine/objects/Component.h"
#include "engine/ui/ScrollMotion.h"
#include "level/LevelPlan.h"

class LevelCamera : public Component {
 public:
  void Follow(const LevelPlan::Camera& limits);

  void OnCreate() override;
  void OnFrame() override;

 private:
  void Hear(const Touch& touch);
  void FindEnds();

  LevelPlan::Camera limits;
  ScrollMotion motion;  // along the floor, in canvas units
  float pulled = 0;     // where the finger wants the level; beyond its ends it gives way less and less
  bool isHeld = false;
};
