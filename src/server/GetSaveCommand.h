#pragma once
#include <string>

#include "engine/tasks/Task.h"

namespace DataManagement {
struct IStoragesStartup;
}

// Brings the player's progress from the backend, if what is there is newer than what is stored here.
namespace GetSaveCommand {

// Ends when the player's records can be loaded.
Task<> SendRequest(DataManagement::IStoragesStartup& storagesStartup);

std::string& Country();  // where the backend thinks the player is: "de"

}  // namespace GetSaveCommand
