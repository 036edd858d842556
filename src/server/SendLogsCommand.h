#pragma once
#include <string>

#include "engine/tasks/Task.h"

// Sends the newest part of this run's log and of the one before, with what the player wants to say.
namespace SendLogsCommand {
Task<> SendRequest(std::string email, std::string text);
}
