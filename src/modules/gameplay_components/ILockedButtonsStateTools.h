#pragma once
#include "engine/tasks/Task.h"
#include "modules/gameplay_components/TutorialUnlockButtonType.h"

// Tells the modules that a button was unlocked.
struct ILockedButtonsStateTools {
  virtual ~ILockedButtonsStateTools() = default;
  virtual Task<> SendUnlockedButton(TutorialUnlockButtonType type, CancellationToken cancellationToken) = 0;
};
