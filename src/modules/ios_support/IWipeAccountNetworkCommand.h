#pragma once
#include "engine/tasks/Task.h"

// Asks the backend to forget the player.
struct IWipeAccountNetworkCommand {
  virtual ~IWipeAccountNetworkCommand() = default;
  virtual Task<> Send() = 0;  // ends when it has, at once if it doesn't know the player
};
