#pragma once
#include "engine/render/ParticleEffect.h"

// Lets the moments of an animation start and stop effects.
class PlayParticlesOnEvent : public Component {
 public:
  std::vector<Ref<ParticleEffect>> particleSystems;
  FIELDS(particleSystems)

  void PlayParticles();
  void StopParticles();
  OPERATIONS(PlayParticles, StopParticles)
};
