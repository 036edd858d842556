#include "engine/audio/Voice.h"

#include <algorithm>
#include <limits>

static constexpr uint32_t kOne = 65536;  // clip sample
static constexpr uint32_t kHighestStep = 4;

Voice::Voice(VoiceId id, std::shared_ptr<const AudioClip> clip, bool loops, float pitch)
    : id(id), reader(clip, loops), loops(loops) {
  const double wanted = double(pitch) * clip->Rate() / kSampleRate;
  step = uint32_t(kOne * std::clamp(wanted, 0.01, double(kHighestStep)));
  secondsLeft = clip->Seconds() * clip->Rate() / kSampleRate * kOne / step;
  if (loops) secondsLeft = std::numeric_limits<double>::infinity();
  std::ranges::fill(held[0], 0.f);
  std::ranges::fill(held[1], 0.f);
  reader.Read(held[0], held[1], 2);
}

void Voice::Fade(float newGoal, float seconds) {
  goal = newGoal;
  fadeLeft = seconds;
  endsWithFade = false;
}

void Voice::FadeOut(float seconds) {
  Fade(0, seconds);
  endsWithFade = true;
}

void Voice::Pass(double seconds) {
  secondsLeft -= seconds;
  volume = fadeLeft > seconds ? Mix(volume, goal, float(seconds) / fadeLeft) : goal;
  fadeLeft = std::max(0.f, fadeLeft - float(seconds));
  if (endsWithFade && fadeLeft == 0) secondsLeft = 0;
}

void Voice::Render(float* left, float* right, size_t count, const Listener& listener) {
  float clip[2][kMostSamples * kHighestStep + 3];
  for (int side = 0; side < 2; ++side) std::ranges::copy(held[side], clip[side]);
  const size_t passed = (offset + step * count) / kOne;
  const size_t read = reader.Read(clip[0] + 2, clip[1] + 2, passed);
  for (auto& side : clip) std::fill(side + 2 + read, side + 2 + passed, 0.f);

  Pass(double(count) / kSampleRate);
  const Gains last = GainsFor(listener), first = gains.value_or(last);
  const float leftChange = (last.left - first.left) / float(count);
  const float rightChange = (last.right - first.right) / float(count);
  for (uint32_t i = 0; i < count; ++i) {
    const uint32_t at = offset + step * i, before = at / kOne;
    const float share = float(int(at % kOne)) / kOne, time = float(int(i));
    left[i] += Mix(clip[0][before], clip[0][before + 1], share) * (first.left + leftChange * time);
    right[i] += Mix(clip[1][before], clip[1][before + 1], share) * (first.right + rightChange * time);
  }
  gains = last;
  offset = (offset + step * uint32_t(count)) % kOne;
  for (int side = 0; side < 2; ++side) std::copy_n(clip[side] + passed, 2, held[side]);
}

Voice::Gains Voice::GainsFor(const Listener& listener) const {
  if (!place) return {volume, volume};
  const Vector3 way = *place - listener.place;
  const float nearness = std::max(0.f, 1 - way.Length() / reach);
  const float pan = std::clamp(Dot(way, listener.right) / reach, -1.f, 1.f);
  const float gain = volume * nearness * nearness;
  return {gain * std::min(1.f, 1 - pan), gain * std::min(1.f, 1 + pan)};
}
