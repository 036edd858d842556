#pragma once
#include <optional>
#include <string>

#include "engine/tasks/Task.h"

namespace DataManagement {
struct IStoragesStartup;
}

// Brings the player's progress from the backend, if what is there is newer than what is stored here.
namespace GetSaveCommand {

// Ends when the player's records can be loaded.
Task<> SendRequest(DataManagement::IStoragesStartup& storagesStartup);

// While the game runs: whether another device has saved since. None if the backend doesn't answer.
Task<std::optional<bool>> HasNewer();

std::string& Country();  // where the backend thinks the player is: "de"

}  // namespace GetSaveCommand
