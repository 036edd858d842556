#pragma once
#include "engine/tasks/Task.h"
#include "modules/gameplay_components/TutorialUnlockButtonType.h"

// A service bound to this interface hears of every button that is unlocked.
struct ILockedButtonsStateHandler {
  virtual ~ILockedButtonsStateHandler() = default;
  virtual Task<> OnUnlockedButton(TutorialUnlockButtonType type, CancellationToken cancellationToken) = 0;
};
