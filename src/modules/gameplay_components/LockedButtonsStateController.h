#pragma once
#include "engine/container/Container.h"
#include "engine/tasks/Signal.h"
#include "modules/gameplay_components/ILockedButtonsStateHandler.h"

class LockedButtonsStateController {
 public:
  explicit LockedButtonsStateController(All<ILockedButtonsStateHandler> handlers)
      : handlers(std::move(handlers)) {}

  // One handler after the other, then those who wait.
  Task<> SendUnlockedButton(TutorialUnlockButtonType type, CancellationToken cancellationToken) {
    for (auto* handler : handlers) co_await handler->OnUnlockedButton(type, cancellationToken);
    unlocked.Send(type);
  }
  Task<TutorialUnlockButtonType> WaitOnUnlockedButton(CancellationToken cancellationToken) {
    return unlocked.Next(std::move(cancellationToken));
  }

 private:
  All<ILockedButtonsStateHandler> handlers;
  Signal<TutorialUnlockButtonType> unlocked;
};
