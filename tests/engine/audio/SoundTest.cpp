#include <chrono>
#include <cstdlib>
#include <thread>

#include <doctest/doctest.h>

#include "engine/audio/Sound.h"
#include "engine/base/Run.h"
#include "engine/tasks/Loop.h"

static std::shared_ptr<const AudioClip> Silence(double seconds) {
  return std::make_shared<AudioClip>("silence", Samples{{std::vector<float>(size_t(seconds * kSampleRate))}});
}

TEST_CASE("the sound card plays at its own pace") {
  setenv("SDL_AUDIODRIVER", "dummy", true);
  Run run;
  auto& sound = Sound::Get();
  REQUIRE(sound.OpenDevice());
  const VoiceId voice = sound.Play(Silence(0.1));
  for (int i = 0; i < 5000 && sound.IsPlaying(voice); ++i)
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  CHECK(!sound.IsPlaying(voice));
}

TEST_CASE("without a sound card the game goes on, and sounds end with its frames") {
  setenv("SDL_AUDIODRIVER", "missing", true);
  Run run;
  auto& sound = Sound::Get();
  CHECK(!sound.OpenDevice());
  const VoiceId voice = sound.Play(Silence(1));
  Loop::Frame(0.9);
  CHECK(sound.IsPlaying(voice));
  Loop::Frame(0.2);
  CHECK(!sound.IsPlaying(voice));
}
