#pragma once
#include "engine/base/Fields.h"
#include "engine/tasks/Routine.h"

struct PingMessageResponse {
  int diffTime = 0;  // the backend's clock minus the device's, in seconds
  int state = 0;     // of this version of the game: 0 current, 2 too old to go on, else an update is offered
  FIELDS(diffTime, state)
};

// Asks for the backend's time until it is known and sets the game's clock by it.
namespace PingCommand {
Routine<PingMessageResponse> SendRequest();
}
