#pragma once
#include "engine/tasks/Task.h"

namespace DataManagement {
class IStoragesContainer;
}

// Both are sent once: what fails is done again with the next save. False: the backend was not reached or has
// refused.

namespace SaveCommand {
// Sends all that the player has, as the save of that time.
Task<bool> SendRequest(DataManagement::IStoragesContainer& storagesContainer, int saveTime);
}  // namespace SaveCommand

namespace GetSaveTimeCommand {
// Asks for the time under which the backend will know the save, then sends it.
Task<bool> SendRequest(DataManagement::IStoragesContainer& storagesContainer);
}  // namespace GetSaveTimeCommand
