#pragma once
#include "engine/tasks/Task.h"
#include "modules/Facade.h"

// Tells that the game has started, once everything stands, and that it quits.
struct IApplicationStateTools : Facade<IApplicationStateTools> {
  // Ends when all handlers are ready; then those who wait go on.
  virtual Task<> SendGameStarted(CancellationToken cancellationToken) = 0;
  virtual void SendGameQuit() = 0;
  virtual Task<> WaitGameStarted(CancellationToken cancellationToken) = 0;
};
