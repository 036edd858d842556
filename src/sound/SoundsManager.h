// All that the game sounds like. Anybody may play a sound by its name:
//
//   SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
//
// UI sounds belong to windows and the HUD. FX sounds belong to the level: a window that covers it silences
// them.
#pragma once
#include <map>
#include <optional>
#include <utility>
#include <vector>

#include "engine/animation/Tween.h"
#include "engine/audio/Mixer.h"
#include "engine/content/Content.h"
#include "sound/AudioClips.h"

class SoundsManager : public Object {
 public:
  // What the player has set, in the preferences. Volumes are in decibels.
  static constexpr const char* MUSIC_VOLUME_KEY = "music_volume";
  static constexpr const char* SOUNDS_VOLUME_KEY = "sound_volume";
  static constexpr const char* IS_MUTED_KEY = "isMuted";

  static SoundsManager& Get();
  SoundsManager();
  void SetUpVolumesFromSettings();  // call it when they have changed

  void PlayOneShotUI(AudioClips clip, float pitchMin = 1, float pitchMax = 1);
  void PlayWithCooldownUI(AudioClips clip, float cooldown);  // not again within so many seconds
  void PlayLoopingSoundUI(AudioClips clip, float fadeDuration);
  void StopLoopingSoundUI(AudioClips clip, float fadeDuration);

  void PlayOneShotFX(AudioClips clip, float pitchMin = 0.8f, float pitchMax = 1.4f);
  void PlayOneShotFXWithPause(AudioClips clip, float pauseTime);  // not again within so many seconds
  // A sound that stays at its place in the level.
  VoiceId PlayLoopingFX(AudioClips clip, Vector3 place, float reach);
  void DisableFxSounds();
  void EnableFxSounds();
  void MuffleFxSound();
  void RevertFxSound();

  // The music, and what is heard around the level.
  void SetUpSoundTheme();
  void PlayLoopingAmbient(int levelId, float fadeDuration);
  void StopLoopingAmbient(float fadeDuration);
  void MuffleAmbientSound();
  void RevertMuffleAmbientSound();

  static std::optional<AmbientClips> MapIdToAmbientClip(int levelId);

 private:
  // A group of the mixer whose volume changes over time; a new change ends the one before.
  struct Fader {
    MixerGroup group;
    Tween motion{};
  };
  void SetVolume(Fader& fader, float decibels);
  void SetVolumeByCurve(Fader& fader, const Curve& gain);
  void ChangeVolumeSmoothly(Fader& fader, float decibels, float seconds);
  void ChangeAmbience(float decibels, float lowPass);
  const std::shared_ptr<const AudioClip>& GetAudioClip(AudioClips clip);

  Mixer& mixer;
  Fader masterGroup{Mixer::kMaster};
  MixerGroup ambienceSettingsMixerGroup, fxSettingsMixerGroup;  // as loud as the player likes
  Fader ambienceFadeInOutMixerGroup, fxFadeInOutMixerGroup;     // within them
  MixerGroup ambientMixerGroup, fx2DFadeInOutMixerGroup;

  std::map<AudioClips, std::shared_ptr<const AudioClip>> fxs;  // those played so far stay decoded
  VoiceId theme = 0;
  std::map<AudioClips, VoiceId> loopingSounds;
  std::vector<std::pair<AmbientClips, VoiceId>> loopingAmbientSounds;  // the oldest first
};
