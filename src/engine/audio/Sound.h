// The run's sound: a mixer that is heard through the sound card.
//
//   Sound::Get().Play(clip, {.pitchMin = 0.8f, .pitchMax = 1.4f});
#pragma once
#include "engine/audio/Mixer.h"
#include "engine/base/Event.h"
#include "engine/base/Run.h"

class Sound : public Mixer {
 public:
  static Sound& Get() { return Run::Get<Sound>(); }

  Sound();
  ~Sound();

  // False, and said in the log, if there is none: the game goes on unheard. A device that is lost later, as
  // when the sound server restarts, is opened again as soon as it is back. While nobody hears the game, it
  // lets the sound card sleep.
  bool OpenDevice();

 private:
  bool TryToOpen();
  void KeepDevice();
  void CloseDevice();

  uint32_t device = 0;
  std::string driver;  // of a device that was heard
  double nextTry = 0, lastHeard;
  Subscription pauseSubscription;
};
