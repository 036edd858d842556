#pragma once
#include <string>

#include "engine/tasks/Task.h"

// Sends the newest part of this run's log and of the one before, with what the player wants to say. False:
// the backend was not reached or has refused.
namespace SendLogsCommand {
Task<bool> SendRequest(std::string email, std::string text);
}
