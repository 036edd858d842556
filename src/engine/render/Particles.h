// Many small pieces that fly, fall and fade: a burst of them, a stream, or both. What they look like and how
// they move is described in the models' files, under "effects"; the README there tells how.
#pragma once
#include <memory>
#include <vector>

#include "engine/render/Model.h"

class WorldRenderer;

struct ParticleStyle {
  struct Range {
    float from = 0, to = 0;
  };
  std::shared_ptr<const Model> model;
  int burst = 0;        // pieces at once
  float rate = 0;       // pieces a second
  float seconds = 0;    // that the stream lasts; 0: until it is stopped
  Range life{1, 1};     // these three: each piece draws its own
  Range speed;          //
  Range spin;           // degrees a second
  Range size{1, 1};     // these two: from the beginning to the end of a life
  Range opacity{1, 1};  //
  Vector3 direction{0, 1, 0};
  float spread = 0;  // degrees away from it
  Vector3 area;      // pieces begin up to so far from the middle
  bool hasSoftEdges = false;
  float gravity = 0, drag = 0, glow = 0;
  std::vector<Colour> colours;     // each piece draws one
  std::vector<Colour> endColours;  // and glides to the one at the same place here, if there is any
};

class Particles {
 public:
  explicit Particles(std::shared_ptr<const ParticleStyle> style, uint32_t seed = 1);

  void Play(const Transform& place);  // the burst at once, then the stream
  void Stop() { isStreaming = false; }
  void Step(float seconds, const Transform& place);
  void Draw(WorldRenderer& renderer);
  bool IsAlive() const { return isStreaming || !pieces.empty(); }
  float LongestLife() const { return style->life.to; }  // of a piece

 private:
  struct Piece {
    Vector3 position, velocity, axis;
    float age, life, turn, spin;
    size_t colour;
  };
  float Pick(ParticleStyle::Range range);
  float Chance();  // 0 to 1
  void Emit(const Transform& place);

  std::shared_ptr<const ParticleStyle> style;
  std::vector<Piece> pieces;
  ModelInstance shown;
  uint32_t random;
  float due = 0, streamed = 0;
  bool isStreaming = false;
};
