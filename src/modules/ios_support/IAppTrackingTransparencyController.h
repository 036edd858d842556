#pragma once
#include "engine/tasks/Task.h"

// Asks the player whether the game may follow them over other applications.
struct IAppTrackingTransparencyController {
  virtual ~IAppTrackingTransparencyController() = default;
  virtual Task<> ProcessShowAppTrackingWindow() = 0;  // ends when the player has answered
};
