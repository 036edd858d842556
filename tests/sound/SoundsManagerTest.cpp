#include <cmath>

#include <doctest/doctest.h>

#include "TestHome.h"
#include "engine/audio/Sound.h"
#include "engine/device/Preferences.h"
#include "engine/objects/Scene.h"
#include "engine/tasks/Loop.h"
#include "sound/Audio3DAssetComponent.h"
#include "sound/SoundsManager.h"

using enum AudioClips;

namespace {

void Wait(double seconds) {
  for (double passed = 0; passed < seconds - 0.001; passed += 0.1) Loop::Frame(0.1);
}

std::vector<float> Listen(double seconds) {
  std::vector<float> samples(size_t(seconds * kSampleRate) * 2);
  Sound::Get().Render(samples);
  return samples;
}

// In dB; silence has -120.
double LoudnessOf(const std::vector<float>& samples) {
  double sum = 0;
  for (float sample : samples) sum += double(sample) * sample;
  return 10 * std::log10(sum / double(samples.size()) + 1e-12);
}
double Loudness(double seconds = 1) { return LoudnessOf(Listen(seconds)); }

// The high notes make them.
std::vector<float> Changes(std::vector<float> samples) {
  for (size_t i = 0; i + 2 < samples.size(); ++i) samples[i] = samples[i + 2] - samples[i];
  return samples;
}

double LoudnessOf(AudioClips clip) {
  Loudness(0.1);  // groups reach a new volume within their next samples
  SoundsManager::Get().PlayOneShotUI(clip);
  return Loudness();
}

double LoudnessInLevel(AudioClips clip) {
  Loudness(0.1);
  SoundsManager::Get().PlayOneShotFX(clip, 1, 1);
  return Loudness();
}

SoundsManager& Begin() {
  auto& sounds = SoundsManager::Get();
  Wait(2.1);  // until it has faded in
  return sounds;
}

auto About(double decibels) { return doctest::Approx(decibels).epsilon(0.01); }

}  // namespace

TEST_CASE("every sound that has a name can be heard") {
  TestHome home;
  for (int clip = 0; !NameOf(AudioClips(clip)).empty(); ++clip)
    CHECK_MESSAGE(Content::Get().Has(NameOf(AudioClips(clip))), NameOf(AudioClips(clip)));
  for (int clip = 0; !NameOf(AmbientClips(clip)).empty(); ++clip)
    CHECK_MESSAGE(Content::Get().Has(NameOf(AmbientClips(clip))), NameOf(AmbientClips(clip)));
}

TEST_CASE("the game fades in within two seconds, but a muted one stays silent") {
  for (bool isMuted : {false, true}) {
    TestHome home;
    Preferences::Get().SetInt("isMuted", isMuted);
    SoundsManager::Get();
    CHECK(LoudnessOf(BUY) < -100);
    Wait(1);
    const double halfway = LoudnessOf(BUY);
    Wait(1.1);
    const double whole = LoudnessOf(BUY);
    if (isMuted) {
      CHECK(whole < -100);
    } else {
      CHECK(whole > -40);
      CHECK(halfway == About(whole - 40));
    }
  }
}

TEST_CASE("sounds and music are as loud as the player has set them") {
  TestHome home;
  auto& sounds = Begin();
  auto& preferences = Preferences::Get();
  const double usual = LoudnessOf(BUY);
  preferences.SetFloat("music_volume", -80);
  preferences.SetFloat("sound_volume", -12);
  sounds.SetUpVolumesFromSettings();
  CHECK(LoudnessOf(BUY) == About(usual - 12));
  Loudness(5);  // it rings out
  sounds.PlayLoopingAmbient(1, 0);
  CHECK(Loudness() < -100);
}

TEST_CASE("sounds of the level are silenced, muffled and brought back, those of the interface never") {
  TestHome home;
  auto& sounds = Begin();
  const double usual = LoudnessInLevel(BUY);
  sounds.MuffleFxSound();
  CHECK(LoudnessInLevel(BUY) == About(usual - 6));
  sounds.DisableFxSounds();
  CHECK(LoudnessInLevel(BUY) < -100);
  CHECK(LoudnessOf(BUY) == About(usual));
  sounds.EnableFxSounds();
  CHECK(LoudnessInLevel(BUY) == About(usual));
}

TEST_CASE("the theme begins softly; muffled, it is low and dull, and then as before") {
  auto hear = [](auto change) {
    TestHome home;
    auto& sounds = Begin();
    sounds.SetUpSoundTheme();
    CHECK(Loudness(0.1) < -80);
    Wait(3.1);
    change(sounds);
    Wait(1.1);
    Loudness(0.1);
    return Listen(2);
  };
  const auto open = hear([](auto&) {});
  const auto muffled = hear([](auto& sounds) { sounds.MuffleAmbientSound(); });
  const auto openAgain = hear([](auto& sounds) {
    sounds.MuffleAmbientSound();
    Wait(0.5);
    sounds.RevertMuffleAmbientSound();
  });
  CHECK(LoudnessOf(muffled) < LoudnessOf(open) - 6);
  CHECK(LoudnessOf(Changes(muffled)) < LoudnessOf(Changes(open)) - 15);
  CHECK(LoudnessOf(openAgain) == About(LoudnessOf(open)));
}

TEST_CASE("each level has its ambience, and one call ends one of them") {
  TestHome home;
  auto& sounds = Begin();
  for (int unknown : {-1, 0, 50}) {
    sounds.PlayLoopingAmbient(unknown, 0);
    CHECK(home.Logged("Нет соответствующего AmbientClip для id: " + std::to_string(unknown)));
  }
  CHECK(Loudness() < -100);
  sounds.PlayLoopingAmbient(1, 0);
  sounds.PlayLoopingAmbient(20001, 0);
  sounds.StopLoopingAmbient(0);
  Loudness(0.1);
  CHECK(Loudness() > -60);
  sounds.StopLoopingAmbient(0);
  Loudness(0.1);
  CHECK(Loudness() < -100);
  sounds.StopLoopingAmbient(0);
  CHECK(SoundsManager::MapIdToAmbientClip(20001) == AmbientClips::INDOOR);
}

TEST_CASE("a loop begins once, and again only a second after its last beginning") {
  TestHome home;
  auto& sounds = Begin();
  sounds.StopLoopingSoundUI(SHINING_LOOP, 0);  // there is none
  sounds.PlayLoopingSoundUI(SHINING_LOOP, 0);
  const double once = Loudness();
  sounds.PlayLoopingSoundUI(SHINING_LOOP, 0);
  CHECK(Loudness() < once + 3);
  sounds.StopLoopingSoundUI(SHINING_LOOP, 0.5f);
  Loudness(0.6);
  CHECK(Loudness(0.1) < -100);
  sounds.PlayLoopingSoundUI(SHINING_LOOP, 0);
  CHECK(Loudness(0.1) > -60);
  sounds.StopLoopingSoundUI(SHINING_LOOP, 0);
  Loudness(0.1);
  sounds.PlayLoopingSoundUI(SHINING_LOOP, 0);
  CHECK(home.Logged("AudioClip SHINING_LOOP на кулдауне."));
  CHECK(Loudness(0.1) < -100);
}

TEST_CASE("a thing in the level sounds while it is shown, and from where it stands") {
  TestHome home;
  Begin();
  auto& fireworks = Scene::Get().Root().AddChild("fireworks");
  fireworks.SetPosition({100, 0, 0});
  fireworks.Add<Audio3DAssetComponent>().clip = FIREWORKS_LOOP;
  fireworks.SetActive(false);
  fireworks.SetActive(true);
  CHECK(Loudness() < -100);
  Sound::Get().SetListener({.place = {99, 0, 0}});
  Loudness(0.1);
  CHECK(Loudness() > -60);
  fireworks.SetActive(false);
  Loudness(0.1);
  CHECK(Loudness() < -100);
}
