#include "sound/Audio3DAssetComponent.h"

#include "engine/audio/Sound.h"
#include "engine/objects/SceneObject.h"

COMPONENT(Audio3DAssetComponent)

void Audio3DAssetComponent::OnEnable() {
  audioSource = SoundsManager::Get().PlayLoopingFX(clip, Owner().WorldPosition(), reach);
}

void Audio3DAssetComponent::OnDisable() { Sound::Get().Stop(audioSource); }
