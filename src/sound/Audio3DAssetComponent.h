// Something in the level that sounds as long as it is there, the louder the nearer it is.
#pragma once
#include "engine/objects/Component.h"
#include "sound/SoundsManager.h"

class Audio3DAssetComponent : public Component {
 public:
  AudioClips clip{};
  float reach = 15;  // silent at this distance
  FIELDS(clip, reach)

  void OnEnable() override;
  void OnDisable() override;

 private:
  VoiceId audioSource = 0;
};
