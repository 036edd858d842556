// Adds up all that sounds: voices in groups, groups in other groups, and all in the master group. Volumes of
// groups are in decibels: 0 as it is, -80 silent. The main thread drives the mixer while another one renders.
#pragma once
#include <map>
#include <mutex>
#include <random>
#include <span>
#include <string>
#include <vector>

#include "engine/audio/Voice.h"

using MixerGroup = size_t;

struct PlayOptions {
  MixerGroup group = 0;
  float volume = 1;
  float pitchMin = 1, pitchMax = 1;  // drawn anew each time
  float cooldown = 0;                // not again within so many seconds
  bool loops = false;
  float fadeIn = 0;  // seconds

  std::optional<Vector3> place{};  // else it is heard everywhere alike
  float reach = 15;                // silent at this distance from the listener
};

class Mixer {
 public:
  static constexpr MixerGroup kMaster = 0;
  static constexpr float kSilent = -80;
  static constexpr float kOpen = 22000;  // a low-pass that lets all through

  Mixer();
  Mixer(const Mixer&) = delete;
  ~Mixer();

  MixerGroup AddGroup(MixerGroup parent = kMaster);
  float Volume(MixerGroup group) const;
  void SetVolume(MixerGroup group, float decibels);
  float LowPass(MixerGroup group) const;
  void SetLowPass(MixerGroup group, float hertz);

  // Answers 0 if there is no clip or it still cools down.
  VoiceId Play(std::shared_ptr<const AudioClip> clip, const PlayOptions& options = {});
  bool IsPlaying(VoiceId voice) const;
  void Fade(VoiceId voice, float volume, float seconds);
  void Stop(VoiceId voice, float fadeOut = 0.02f);
  void Move(VoiceId voice, Vector3 place);
  void SetListener(const Listener& listener);

  void Render(std::span<float> samples);  // left and right in turn, kSampleRate of each a second
  void Pass(double seconds);              // a time in which nobody hears it

 private:
  struct Group;
  Voice* Find(VoiceId id);
  void MakeRoom();
  void RenderBlock(std::span<float> samples);

  mutable std::mutex lock;
  std::vector<Group> groups;  // parents before their children
  std::vector<Voice> voices;  // the oldest first
  Listener listener;
  VoiceId lastId = 0;
  std::minstd_rand random;
  double now = 0;                            // seconds of sound so far
  std::map<std::string, double> lastStarts;  // by the clip's name
};
