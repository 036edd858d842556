#pragma once
#include "engine/render/ParticleEffect.h"

// Takes the object of an effect away when the pieces of its first burst are gone.
class ParticleDestroyer : public Component {
 public:
  void OnFirstFrame() override;

 private:
  Routine<> Destroy();
};
