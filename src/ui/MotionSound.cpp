#include "ui/MotionSound.h"

#include "sound/SoundsManager.h"

COMPONENT(MotionSound)

void MotionSound::PlaySound() { SoundsManager::Get().PlayOneShotUI(clip); }
