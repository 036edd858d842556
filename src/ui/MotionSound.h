// What a motion of a template sounds like: on Open badgeAppear start=PlaySound
#pragma once
#include "engine/objects/Component.h"
#include "sound/AudioClips.h"

class MotionSound : public Component {
 public:
  AudioClips clip{};
  FIELDS(clip)
  OPERATIONS(PlaySound)

 private:
  void PlaySound();
};
