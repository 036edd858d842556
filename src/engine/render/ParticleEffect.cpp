/*
 * Ties a Particles to an object: it steps with the frame time and starts new pieces at the
 * object's current place. Use comes before Play, as without a style nothing flies.
 */
#include "engine/render/ParticleEffect.h"

#include "engine/base/Time.h"
#include "engine/objects/SceneObject.h"

COMPONENT(ParticleEffect)

void ParticleEffect::Use(std::shared_ptr<const ParticleStyle> style) {
  particles.reset();
  // The seed mixes frame and sibling index, so that siblings set up in one frame differ.
  if (style) particles.emplace(std::move(style), uint32_t(Time::Frame() * 31 + Owner().SiblingIndex()));
}

void ParticleEffect::Play() {
  if (particles) particles->Play(Owner().World());
  hasPlayed = true;
}

void ParticleEffect::Stop() {
  if (particles) particles->Stop();
}

void ParticleEffect::OnFrame() {
  if (particles) particles->Step(Time::Delta(), Owner().World());
  // Without hasPlayed, an effect still waiting for Play would destroy its object.
  if (destroysObject && hasPlayed && !IsAlive()) Owner().Destroy();
}

void ParticleEffect::Draw(WorldRenderer& renderer) {
  if (particles) particles->Draw(renderer);
}
