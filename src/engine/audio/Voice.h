// One clip while it plays in the mixer.
#pragma once
#include <optional>

#include "engine/audio/AudioClip.h"
#include "engine/base/Geometry.h"

using VoiceId = uint64_t;  // 0 is no voice

struct Listener {
  Vector3 place, right{1, 0, 0};
};

class Voice {
 public:
  static constexpr size_t kMostSamples = 512;  // that it renders at once

  Voice(VoiceId id, std::shared_ptr<const AudioClip> clip, bool loops, float pitch);

  VoiceId id;
  size_t group = 0;
  std::optional<Vector3> place;  // else it is heard everywhere alike
  float reach = 0;               // silent at this distance from the listener

  void SetVolume(float value) { volume = goal = value; }
  void Fade(float newGoal, float seconds);
  void FadeOut(float seconds);

  bool Loops() const { return loops; }
  bool IsOver() const { return secondsLeft <= 0; }
  void Pass(double seconds);  // a time in which nobody hears it
  // Adds itself to both sides.
  void Render(float* left, float* right, size_t count, const Listener& listener);

 private:
  struct Gains {
    float left, right;
  };
  Gains GainsFor(const Listener& listener) const;

  ClipReader reader;
  bool loops;
  // In 1/65536 clip samples: what each rendered sample goes on, and how far the next one lies behind held[0].
  uint32_t step, offset = 0;
  float held[2][2];  // of each side the two clip samples around the next rendered one
  double secondsLeft;

  float volume = 1, goal = 1, fadeLeft = 0;
  bool endsWithFade = false;
  std::optional<Gains> gains;  // at the end of what was rendered
};
