#include "engine/audio/Mixer.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/audio/Decibels.h"
#include "engine/base/Lists.h"

namespace {

constexpr size_t kMostVoices = 64;

// Two poles: 12 dB less for each octave above. Both sides go together, since each step waits for the one
// before.
struct LowPassFilter {
  float first[2]{}, second[2]{};

  void Run(float* left, float* right, size_t count, float hertz) {
    const float share = std::clamp(hertz, 10.f, kSampleRate * 0.49f) / kSampleRate;
    const float g = std::tan(std::numbers::pi_v<float> * share);
    const float k = 1 / (1 + g * (g + std::numbers::sqrt2_v<float>));
    for (size_t i = 0; i < count; ++i) {
      left[i] = Next(0, left[i], g, k);
      right[i] = Next(1, right[i], g, k);
    }
    for (float* state : {first, second})
      for (int side = 0; side < 2; ++side)
        if (std::abs(state[side]) < 1e-15f) state[side] = 0;  // the tiniest numbers are slow
  }

 private:
  float Next(int side, float sample, float g, float k) {
    const float band = k * (first[side] + g * (sample - second[side])), low = second[side] + g * band;
    first[side] = 2 * band - first[side];
    second[side] = 2 * low - second[side];
    return low;
  }
};

// However much sounds at once, the full scale is not passed.
float Limit(float value) {
  constexpr float kFree = 0.9f, kRest = 1 - kFree;
  const float size = std::abs(value);
  return size <= kFree ? value : std::copysign(kFree + kRest * std::tanh((size - kFree) / kRest), value);
}

}  // namespace

struct Mixer::Group {
  MixerGroup parent;
  float decibels = 0, lowPass = kOpen;

  LowPassFilter filter{};
  float gain = 1;       // at the end of what was rendered
  bool isUsed = false;  // something sounds in it
  float left[Voice::kMostSamples]{}, right[Voice::kMostSamples]{};

  void Begin(size_t count) {
    if (!isUsed) gain = FromDecibels(decibels);  // nobody hears the jump
    std::fill_n(left, count, 0.f);
    std::fill_n(right, count, 0.f);
    isUsed = false;
  }

  // Filters what its voices and groups have added, and brings it to the group's volume.
  void Finish(size_t count) {
    if (lowPass < kOpen) filter.Run(left, right, count, lowPass);
    const float last = FromDecibels(decibels), change = (last - gain) / float(count);
    for (size_t i = 0; i < count; ++i) {
      left[i] *= gain + change * float(i);
      right[i] *= gain + change * float(i);
    }
    gain = last;
  }

  void AddTo(Group& target, size_t count) const {
    for (size_t i = 0; i < count; ++i) {
      target.left[i] += left[i];
      target.right[i] += right[i];
    }
    target.isUsed = true;
  }
};

Mixer::Mixer() { groups.push_back({kMaster}); }
Mixer::~Mixer() = default;

MixerGroup Mixer::AddGroup(MixerGroup parent) {
  std::lock_guard guard(lock);
  groups.push_back({parent});
  return groups.size() - 1;
}

float Mixer::Volume(MixerGroup group) const {
  std::lock_guard guard(lock);
  return groups.at(group).decibels;
}

void Mixer::SetVolume(MixerGroup group, float decibels) {
  std::lock_guard guard(lock);
  groups.at(group).decibels = decibels;
}

float Mixer::LowPass(MixerGroup group) const {
  std::lock_guard guard(lock);
  return groups.at(group).lowPass;
}

void Mixer::SetLowPass(MixerGroup group, float hertz) {
  std::lock_guard guard(lock);
  groups.at(group).lowPass = hertz;
}

VoiceId Mixer::Play(std::shared_ptr<const AudioClip> clip, const PlayOptions& options) {
  if (!clip) return 0;
  std::lock_guard guard(lock);
  auto last = lastStarts.find(clip->Name());
  if (last != lastStarts.end() && now - last->second < options.cooldown) return 0;
  lastStarts[clip->Name()] = now;

  MakeRoom();
  float pitch = std::uniform_real_distribution(options.pitchMin, options.pitchMax)(random);
  Voice& voice = voices.emplace_back(++lastId, std::move(clip), options.loops, pitch);
  voice.group = options.group;
  voice.place = options.place;
  voice.reach = options.reach;
  voice.SetVolume(options.fadeIn > 0 ? 0 : options.volume);
  if (options.fadeIn > 0) voice.Fade(options.volume, options.fadeIn);
  return voice.id;
}

// Among so many, nobody misses the oldest.
void Mixer::MakeRoom() {
  if (voices.size() < kMostVoices) return;
  auto oldest = std::ranges::find_if(voices, [](auto& voice) { return !voice.Loops(); });
  voices.erase(oldest == voices.end() ? voices.begin() : oldest);
}

Voice* Mixer::Find(VoiceId id) {
  auto found = std::ranges::find(voices, id, &Voice::id);
  return found == voices.end() ? nullptr : &*found;
}

bool Mixer::IsPlaying(VoiceId voice) const {
  std::lock_guard guard(lock);
  return Contains(voices, voice, &Voice::id);
}

void Mixer::Fade(VoiceId voice, float volume, float seconds) {
  std::lock_guard guard(lock);
  if (auto* found = Find(voice)) found->Fade(volume, seconds);
}

void Mixer::Stop(VoiceId voice, float fadeOut) {
  std::lock_guard guard(lock);
  if (auto* found = Find(voice)) found->FadeOut(fadeOut);
}

void Mixer::Move(VoiceId voice, Vector3 place) {
  std::lock_guard guard(lock);
  if (auto* found = Find(voice)) found->place = place;
}

void Mixer::SetListener(const Listener& newListener) {
  std::lock_guard guard(lock);
  listener = newListener;
}

void Mixer::Pass(double seconds) {
  std::lock_guard guard(lock);
  for (Voice& voice : voices) voice.Pass(seconds);
  std::erase_if(voices, [](auto& voice) { return voice.IsOver(); });
  now += seconds;
}

void Mixer::Render(std::span<float> samples) {
  std::lock_guard guard(lock);
  while (!samples.empty()) {
    const size_t length = std::min(samples.size(), Voice::kMostSamples * 2);
    RenderBlock(samples.first(length));
    samples = samples.subspan(length);
  }
  std::erase_if(voices, [](auto& voice) { return voice.IsOver(); });
}

void Mixer::RenderBlock(std::span<float> samples) {
  const size_t count = samples.size() / 2;
  for (Group& group : groups) group.Begin(count);
  for (Voice& voice : voices) {
    Group& group = groups[voice.group];
    voice.Render(group.left, group.right, count, listener);
    group.isUsed = true;
  }
  for (MixerGroup i = groups.size() - 1; i > kMaster; --i) {
    if (!groups[i].isUsed) continue;
    groups[i].Finish(count);
    groups[i].AddTo(groups[groups[i].parent], count);
  }
  Group& master = groups[kMaster];
  master.Finish(count);
  for (size_t i = 0; i < count; ++i) {
    samples[i * 2] = Limit(master.left[i]);
    samples[i * 2 + 1] = Limit(master.right[i]);
  }
  now += double(count) / kSampleRate;
}
