#pragma once
#include "engine/tasks/Task.h"
#include "modules/Facade.h"
#include "modules/gameplay_components/TutorialUnlockButtonType.h"

// Tells the modules that a button was unlocked.
struct ILockedButtonsStateTools : Facade<ILockedButtonsStateTools> {
  virtual Task<> SendUnlockedButton(TutorialUnlockButtonType type, CancellationToken cancellationToken) = 0;
};
