#pragma once
#include "engine/audio/Sound.h"
#include "engine/base/Enumerators.h"
#include "engine/content/Content.h"
#include "sound/AudioClips.h"

// Whether the sound began within the last minute: then it can't begin again so soon. It counts as heard from
// now on.
inline bool WasHeard(AudioClips clip) {
  auto sound = Content::Get().Load<AudioClip>(NameOf(clip));
  return sound && Sound::Get().Play(sound, {.cooldown = 60}) == 0;
}
