// All that the player has, as the one document that the backend keeps.
#pragma once
#include <optional>
#include <string>

#include "engine/tasks/Task.h"

namespace DataManagement {
class IStoragesContainer;
struct IStoragesStartup;
}  // namespace DataManagement

namespace SavesData {

// None if a whole table could not be read: the backend's save is better than such a part.
Task<std::optional<std::string>> Collect(DataManagement::IStoragesContainer& storagesContainer);

// Whether some of what is stored can't be read any more, though the rest can.
bool HasLost(DataManagement::IStoragesStartup& storagesStartup);

// All of these come before anything is loaded. False: the save can't be read or stored, and all is as before.

// Puts the save in the place of what is stored. If both are the same player's, what was bought here stays.
bool Apply(const std::string& save, DataManagement::IStoragesStartup& storagesStartup, bool isSamePlayer);
// Takes only what is lost here from the save, which may be older than the rest. What it lacks too is given
// up; an empty one lacks everything.
bool Mend(const std::string& save, DataManagement::IStoragesStartup& storagesStartup);

// The backend has a save that is not to be replaced: until the next start no other can be collected.
void KeepBack();
bool AreKeptBack();

}  // namespace SavesData
