#include <chrono>
#include <cstdlib>
#include <thread>

#include <SDL.h>
#include <doctest/doctest.h>

#include "engine/audio/Sound.h"
#include "engine/base/Run.h"
#include "engine/tasks/Application.h"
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

TEST_CASE("the sound card sleeps while nobody hears the game") {
  setenv("SDL_AUDIODRIVER", "dummy", true);
  Run run;
  Time::DriveByHand(0);
  auto& sound = Sound::Get();
  REQUIRE(sound.OpenDevice());
  auto isAwakeAfter = [](double seconds) {
    Loop::Frame(seconds);
    return SDL_WasInit(SDL_INIT_AUDIO) != 0;
  };
  auto& application = Application::Get();
  application.SetPaused(true);
  CHECK(isAwakeAfter(1));
  CHECK(!isAwakeAfter(10));
  application.SetPaused(false);
  CHECK(isAwakeAfter(0.1));
  sound.SetVolume(Mixer::kMaster, Mixer::kSilent);
  CHECK(!isAwakeAfter(10));
  sound.SetVolume(Mixer::kMaster, 0);
  CHECK(isAwakeAfter(0.1));
}
