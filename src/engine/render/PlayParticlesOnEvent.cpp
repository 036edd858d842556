/*
 * Passes an animation's moments on to a list of effects, skipping those that no longer exist.
 */
#include "engine/render/PlayParticlesOnEvent.h"

#include "engine/objects/SceneObject.h"

COMPONENT(PlayParticlesOnEvent)

void PlayParticlesOnEvent::PlayParticles() {
  for (auto& effect : particleSystems) {
    if (effect) effect->Play();
  }
}

void PlayParticlesOnEvent::StopParticles() {
  for (auto& effect : particleSystems) {
    if (effect) effect->Stop();
  }
}
