#pragma once
#include "engine/tasks/Task.h"
#include "modules/Facade.h"

// What the stores' policies ask of a game.
struct IIOSSupportModuleTools : Facade<IIOSSupportModuleTools> {
  virtual Task<> ProcessShowAppTrackingWindow() = 0;  // ends when the player has answered
  virtual Task<> WipeAccount() = 0;                   // ends when the backend has confirmed it
};
