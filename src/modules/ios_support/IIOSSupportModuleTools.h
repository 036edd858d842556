#pragma once
#include "engine/tasks/Task.h"

// What the stores' policies ask of a game.
struct IIOSSupportModuleTools {
  virtual ~IIOSSupportModuleTools() = default;
  virtual Task<> ProcessShowAppTrackingWindow() = 0;  // ends when the player has answered
  virtual Task<> WipeAccount() = 0;                   // ends when the backend has confirmed it
};
