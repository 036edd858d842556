#include "sound/SoundsManager.h"

#include "engine/audio/Decibels.h"
#include "engine/audio/Sound.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/content/Content.h"
#include "engine/device/Preferences.h"

namespace {

constexpr float kHalf = -6.0206f;   // dB
constexpr float kMuffled = 300;     // Hz
constexpr float kLoopCooldown = 1;  // seconds
constexpr float kStartSeconds = 2;

// Gains over seconds, when the game begins to be heard: first the level, then the music.
const char* const kFxSoundsFadeIn = "0:0,1:1";
const char* const kAmbientFadeIn = "0:0,1:0,3:1";

}  // namespace

SoundsManager& SoundsManager::Get() { return Run::Get<SoundsManager>(); }

SoundsManager::SoundsManager()
    : mixer(Sound::Get()),
      ambienceSettingsMixerGroup(mixer.AddGroup()),
      fxSettingsMixerGroup(mixer.AddGroup()),
      ambienceFadeInOutMixerGroup{mixer.AddGroup(ambienceSettingsMixerGroup)},
      fxFadeInOutMixerGroup{mixer.AddGroup(fxSettingsMixerGroup)},
      ambientMixerGroup(mixer.AddGroup(ambienceFadeInOutMixerGroup.group)),
      fx2DFadeInOutMixerGroup(mixer.AddGroup(fxSettingsMixerGroup)) {
  SetUpVolumesFromSettings();
  if (mixer.Volume(Mixer::kMaster) == Mixer::kSilent) return;  // muted
  SetVolume(masterGroup, Mixer::kSilent);
  ChangeVolumeSmoothly(masterGroup, 0, kStartSeconds);
}

void SoundsManager::SetUpVolumesFromSettings() {
  auto& preferences = Preferences::Get();
  const float music = preferences.GetFloat(MUSIC_VOLUME_KEY),
              sounds = preferences.GetFloat(SOUNDS_VOLUME_KEY);
  const bool areBothSilent = music <= Mixer::kSilent && sounds <= Mixer::kSilent;
  const bool isMuted = preferences.GetInt(IS_MUTED_KEY) == 1 || areBothSilent;
  mixer.SetVolume(ambienceSettingsMixerGroup, music);
  mixer.SetVolume(fxSettingsMixerGroup, sounds);
  SetVolume(masterGroup, isMuted ? Mixer::kSilent : 0);
}

const std::shared_ptr<const AudioClip>& SoundsManager::GetAudioClip(AudioClips clip) {
  auto& found = fxs[clip];
  if (!found) found = Content::Get().Load<AudioClip>(NameOf(clip));
  return found;
}

void SoundsManager::PlayOneShotUI(AudioClips clip, float pitchMin, float pitchMax) {
  mixer.Play(GetAudioClip(clip),
             {.group = fx2DFadeInOutMixerGroup, .pitchMin = pitchMin, .pitchMax = pitchMax});
}

void SoundsManager::PlayWithCooldownUI(AudioClips clip, float cooldown) {
  mixer.Play(GetAudioClip(clip), {.group = fx2DFadeInOutMixerGroup, .cooldown = cooldown});
}

void SoundsManager::PlayLoopingSoundUI(AudioClips clip, float fadeDuration) {
  if (loopingSounds.contains(clip)) return;
  auto& sound = GetAudioClip(clip);
  if (!sound) return Log::Warning("AudioClip для {} не найден.", NameOf(clip));
  const VoiceId voice = mixer.Play(
      sound,
      {.group = fx2DFadeInOutMixerGroup, .cooldown = kLoopCooldown, .loops = true, .fadeIn = fadeDuration});
  if (!voice) return Log::Info("AudioClip {} на кулдауне.", NameOf(clip));
  loopingSounds[clip] = voice;
}

void SoundsManager::StopLoopingSoundUI(AudioClips clip, float fadeDuration) {
  if (auto loop = loopingSounds.extract(clip)) mixer.Stop(loop.mapped(), fadeDuration);
}

void SoundsManager::PlayOneShotFX(AudioClips clip, float pitchMin, float pitchMax) {
  mixer.Play(GetAudioClip(clip),
             {.group = fxFadeInOutMixerGroup.group, .pitchMin = pitchMin, .pitchMax = pitchMax});
}

void SoundsManager::PlayOneShotFXWithPause(AudioClips clip, float pauseTime) {
  mixer.Play(
      GetAudioClip(clip),
      {.group = fxFadeInOutMixerGroup.group, .pitchMin = 0.8f, .pitchMax = 1.4f, .cooldown = pauseTime});
}

VoiceId SoundsManager::PlayLoopingFX(AudioClips clip, Vector3 place, float reach) {
  return mixer.Play(GetAudioClip(clip),
                    {.group = fxFadeInOutMixerGroup.group, .loops = true, .place = place, .reach = reach});
}

void SoundsManager::DisableFxSounds() { SetVolume(fxFadeInOutMixerGroup, Mixer::kSilent); }
void SoundsManager::EnableFxSounds() { SetVolume(fxFadeInOutMixerGroup, 0); }
void SoundsManager::MuffleFxSound() { SetVolume(fxFadeInOutMixerGroup, kHalf); }
void SoundsManager::RevertFxSound() { SetVolume(fxFadeInOutMixerGroup, 0); }

void SoundsManager::SetUpSoundTheme() {
  if (mixer.IsPlaying(theme)) return;
  theme = mixer.Play(Content::Get().Load<AudioClip>("theme"),
                     {.group = ambienceFadeInOutMixerGroup.group, .loops = true});
  SetVolumeByCurve(fxFadeInOutMixerGroup, *Curve::Parse(kFxSoundsFadeIn));
  SetVolumeByCurve(ambienceFadeInOutMixerGroup, *Curve::Parse(kAmbientFadeIn));
}

std::optional<AmbientClips> SoundsManager::MapIdToAmbientClip(int levelId) {
  using enum AmbientClips;
  static const std::map<AmbientClips, std::vector<int>> kLevels{
      {COUNTRYSIDE, {1, 2, 4, 5, 11}},
      {PARK, {3, 23, 42, 45, 47, 102}},
      {INDOOR, {6, 7, 13, 14, 25, 26, 28, 32, 33, 34, 35, 40, 41, 46, 49, 20001}},
      {CALM_STREET, {8, 9, 10, 12, 27, 31, 38, 39, 43, 44}},
      {BEACH, {15, 16, 17, 18, 19, 20, 21, 48, 103}},
      {CROWDY_STREET, {22, 24, 29, 30, 36, 37, 101}},
      {CAVE, {30001}},
  };
  for (auto& [clip, levels] : kLevels) {
    if (Contains(levels, levelId)) return clip;
  }
  return {};
}

void SoundsManager::PlayLoopingAmbient(int levelId, float fadeDuration) {
  const auto clip = MapIdToAmbientClip(levelId);
  if (!clip) return Log::Warning("Нет соответствующего AmbientClip для id: {}", levelId);
  if (Contains(loopingAmbientSounds, *clip, &std::pair<AmbientClips, VoiceId>::first)) return;
  const auto sound = Content::Get().Load<AudioClip>(NameOf(*clip));
  if (!sound) return Log::Warning("Клип для {} не найден.", NameOf(*clip));
  const VoiceId voice = mixer.Play(
      sound, {.group = ambientMixerGroup, .cooldown = kLoopCooldown, .loops = true, .fadeIn = fadeDuration});
  if (!voice) return Log::Info("Ambient AudioClip {} на кулдауне.", NameOf(*clip));
  loopingAmbientSounds.push_back({*clip, voice});
}

void SoundsManager::StopLoopingAmbient(float fadeDuration) {
  if (loopingAmbientSounds.empty()) return;
  mixer.Stop(loopingAmbientSounds.front().second, fadeDuration);
  loopingAmbientSounds.erase(loopingAmbientSounds.begin());
}

void SoundsManager::MuffleAmbientSound() { ChangeAmbience(kHalf, kMuffled); }
void SoundsManager::RevertMuffleAmbientSound() { ChangeAmbience(0, Mixer::kOpen); }

void SoundsManager::ChangeAmbience(float decibels, float lowPass) {
  const MixerGroup group = ambienceFadeInOutMixerGroup.group;
  ChangeVolumeSmoothly(ambienceFadeInOutMixerGroup, decibels, 1);
  ambienceFadeInOutMixerGroup.motion.Together().Over(
      1, Ease::Linear, [this, group, lowPass, start = mixer.LowPass(group)](float share) {
        mixer.SetLowPass(group, Mix(start, lowPass, share));
      });
}

void SoundsManager::SetVolume(Fader& fader, float decibels) {
  fader.motion.Stop();
  mixer.SetVolume(fader.group, decibels);
}

void SoundsManager::SetVolumeByCurve(Fader& fader, const Curve& gain) {
  SetVolume(fader, ToDecibels(gain.At(0)));
  fader.motion = Tween(this).Over(gain.End(), Ease::Linear, [this, group = fader.group, gain](float share) {
    mixer.SetVolume(group, ToDecibels(gain.At(share * gain.End())));
  });
}

void SoundsManager::ChangeVolumeSmoothly(Fader& fader, float decibels, float seconds) {
  const float start = mixer.Volume(fader.group);
  fader.motion.Stop();
  fader.motion = Tween(this).Over(seconds, Ease::Linear, [=, this, group = fader.group](float share) {
    mixer.SetVolume(group, Mix(start, decibels, share));
  });
}
