// A crate that wants a tap. It falls from the sky, calls, and bursts open; what was in it is its owner's
// matter.
#pragma once
#include "engine/objects/Component.h"
#include "engine/render/Model.h"
#include "level/LevelPlan.h"

class SpawnedBox : public Component {
 public:
  static SpawnedBox& Place(SceneObject& parent, const Spot& spot, ModelInstance model);

  Event<> opening, opened;  // after the second it goes

  void StandInTheWay();  // on the floor: people go round it

  void Click();     // as a tap does
  void PlayAnim();  // opens without a sound, along with another
  bool IsInAnim() const { return isInAnim; }

  // Moments of its motions
  void PlaySpawnSound();
  void StartPlayParticleSystem();
  void OnAnimationEnd();
  OPERATIONS(PlaySpawnSound, StartPlayParticleSystem, OnAnimationEnd)

 private:
  bool isInAnim = false;
  bool isCowboys = false;  // and sounds like it
};
