#pragma once
#include "engine/tasks/Task.h"

// A service bound to this interface hears when the game has started and when it quits.
struct IApplicationStateHandler {
  virtual ~IApplicationStateHandler() = default;
  virtual Task<> GameStarted(CancellationToken cancellationToken) = 0;
  virtual void GameQuit() = 0;
};
