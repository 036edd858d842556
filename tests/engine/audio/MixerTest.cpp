#include <algorithm>
#include <cmath>

#include <doctest/doctest.h>

#include "engine/audio/Hearing.h"
#include "engine/audio/Mixer.h"
#include "packing/synthesis/VorbisEncoder.h"

namespace {

Samples Tone(double hertz, double seconds, float level = 0.5f) {
  Samples samples{{std::vector<float>(size_t(seconds * kSampleRate))}};
  for (size_t i = 0; i < samples.Length(); ++i)
    samples.channels[0][i] = level * float(std::sin(2 * std::numbers::pi * hertz * double(i) / kSampleRate));
  return samples;
}

std::shared_ptr<const AudioClip> ToneClip(double hertz, double seconds = 1, float level = 0.5f) {
  return std::make_shared<AudioClip>("tone", Tone(hertz, seconds, level));
}

struct Heard {
  std::vector<float> left, right;
};

Heard Listen(Mixer& mixer, double seconds) {
  std::vector<float> both(size_t(seconds * kSampleRate) * 2);
  mixer.Render(both);
  Heard heard;
  for (size_t i = 0; i < both.size(); i += 2) {
    heard.left.push_back(both[i]);
    heard.right.push_back(both[i + 1]);
  }
  return heard;
}

constexpr double kHalf = -6.0206;  // dB

}  // namespace

TEST_CASE("groups set the volume in decibels, and those within them follow") {
  Mixer mixer;
  const MixerGroup music = mixer.AddGroup(), theme = mixer.AddGroup(music);
  mixer.Play(ToneClip(440, 9), {.group = theme});
  CHECK(LevelAt(Listen(mixer, 0.5).left, 440) == doctest::Approx(kHalf).epsilon(0.001));
  mixer.SetVolume(music, -20);
  mixer.SetVolume(theme, -3);
  Listen(mixer, 0.1);
  CHECK(LevelAt(Listen(mixer, 0.5).left, 440) == doctest::Approx(kHalf - 23).epsilon(0.001));
  mixer.SetVolume(music, Mixer::kSilent);
  Listen(mixer, 0.1);
  CHECK(LevelAt(Listen(mixer, 0.5).left, 440) < -150);
}

TEST_CASE("a low-pass muffles high tones only") {
  Mixer mixer;
  const MixerGroup music = mixer.AddGroup();
  mixer.Play(ToneClip(200, 9, 0.3f), {.group = music});
  mixer.Play(ToneClip(4000, 9, 0.3f), {.group = music});
  const auto open = Listen(mixer, 0.5).left;
  mixer.SetLowPass(music, 1000);
  Listen(mixer, 0.1);
  const auto muffled = Listen(mixer, 0.5).left;
  CHECK(LevelAt(muffled, 200) == doctest::Approx(LevelAt(open, 200)).epsilon(0.01));
  CHECK(LevelAt(muffled, 4000) == doctest::Approx(LevelAt(open, 4000) - 24.5).epsilon(0.02));
}

TEST_CASE("a voice fades in and out and ends") {
  Mixer mixer;
  const VoiceId voice = mixer.Play(ToneClip(440), {.loops = true, .fadeIn = 1});
  const auto rising = Listen(mixer, 1).left;
  CHECK(LevelAt(std::span(rising).first(4410), 440) < kHalf - 20);
  CHECK(LevelAt(std::span(rising).last(4410), 440) > kHalf - 1);
  CHECK(LevelAt(Listen(mixer, 3).left, 440) == doctest::Approx(kHalf).epsilon(0.001));  // round and round

  mixer.Stop(voice, 0.5f);
  Listen(mixer, 0.25);
  CHECK(LevelAt(Listen(mixer, 0.02).left, 440) == doctest::Approx(kHalf * 2).epsilon(0.1));
  CHECK(mixer.IsPlaying(voice));
  Listen(mixer, 0.25);
  CHECK(!mixer.IsPlaying(voice));
}

TEST_CASE("pitch changes the tone and the length") {
  Mixer mixer;
  const VoiceId voice = mixer.Play(ToneClip(440), {.pitchMin = 1.25f, .pitchMax = 1.25f});
  const auto heard = Listen(mixer, 0.75).left;
  CHECK(LevelAt(heard, 550) > LevelAt(heard, 440) + 40);
  CHECK(mixer.IsPlaying(voice));
  Listen(mixer, 0.1);
  CHECK(!mixer.IsPlaying(voice));
}

TEST_CASE("a sound is louder near the listener and comes from its side") {
  Mixer mixer;
  const VoiceId voice = mixer.Play(ToneClip(440, 9), {.place = Vector3{14, 0, 5}, .reach = 10});
  mixer.SetListener({.place = {10, 0, 5}});
  const auto right = Listen(mixer, 0.5);
  CHECK(LevelAt(right.right, 440) > LevelAt(right.left, 440) + 3);
  CHECK(LevelAt(right.right, 440) < kHalf - 3);
  mixer.Move(voice, {10, 0, 5});
  Listen(mixer, 0.1);
  CHECK(LevelAt(Listen(mixer, 0.5).left, 440) == doctest::Approx(kHalf).epsilon(0.001));
  mixer.Move(voice, {10, 0, 16});
  Listen(mixer, 0.1);
  CHECK(LevelAt(Listen(mixer, 0.5).left, 440) < -150);
}

TEST_CASE("a clip is not started again while it cools down, heard or unheard") {
  Mixer mixer;
  const auto clip = ToneClip(440);
  CHECK(mixer.Play(clip, {.cooldown = 1}));
  Listen(mixer, 0.6);
  CHECK(!mixer.Play(clip, {.cooldown = 1}));
  mixer.Pass(0.5);
  CHECK(mixer.Play(clip, {.cooldown = 1}));
  CHECK(!mixer.Play(nullptr));
}

TEST_CASE("however much sounds at once, the full scale is not passed") {
  Mixer mixer;
  for (int i = 0; i < 100; ++i) mixer.Play(ToneClip(440, 1, 1));
  const auto [lowest, highest] = std::ranges::minmax(Listen(mixer, 0.1).left);
  CHECK(highest > 0.99f);
  CHECK(highest <= 1);
  CHECK(lowest >= -1);
}

TEST_CASE("files sound like what they were made from, decoded at once or while they play") {
  CHECK(!AudioClip::FromVorbis("noise", "no sound at all"));
  for (double seconds : {0.5, 10.0}) {
    CAPTURE(seconds);
    const auto clip = AudioClip::FromVorbis("tone", EncodeVorbis(Tone(440, seconds)));
    REQUIRE(clip);
    CHECK(clip->Seconds() == doctest::Approx(seconds));
    Mixer mixer;
    mixer.Play(clip, {.loops = true});
    Listen(mixer, seconds - 0.25);
    const auto seam = Listen(mixer, 0.5).left;  // whole waves fit into the clip: the tone goes on evenly
    CHECK(LevelAt(seam, 440) == doctest::Approx(kHalf).epsilon(0.02));
    float largestStep = 0;
    for (size_t i = 1; i < seam.size(); ++i)
      largestStep = std::max(largestStep, std::abs(seam[i] - seam[i - 1]));
    CHECK(largestStep < 0.5f * 2 * std::numbers::pi_v<float> * 440 / kSampleRate * 1.3f);
  }
}
