#include "ui/MotionSound.h"

#include "sound/SoundsManager.h"

COMPONENT(MotionSound)

// Hurried motions come together, and the same sound twenty times at once is a bang.
void MotionSound::PlaySound() { SoundsManager::Get().PlayWithCooldownUI(clip, 0.05f); }
