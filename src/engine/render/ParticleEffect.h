// An effect of particles at its object. What flies already stays in the world when the object moves on.
#pragma once
#include <optional>

#include "engine/render/Particles.h"
#include "engine/render/Stage.h"

class ParticleEffect : public StageThing {
 public:
  bool destroysObject = false;  // once the last piece is gone

  void Use(std::shared_ptr<const ParticleStyle> style);
  void Play();
  void Stop();  // what flies may end its flight
  bool IsAlive() const { return particles && particles->IsAlive(); }
  float LongestLife() const { return particles ? particles->LongestLife() : 0; }  // of a piece

  void OnFrame() override;
  void TakePlace() override {}
  void Draw(WorldRenderer& renderer) override;

 private:
  std::optional<Particles> particles;
  bool hasPlayed = false;
};
