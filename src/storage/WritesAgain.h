#pragma once
#include <set>
#include <string>

#include "engine/base/Event.h"

namespace DBHelper {

// The database had refused rows, as it does on a full disk, and now takes them again. The game still has
// them.
Event<>& OnWritesAgain();
bool IsAllWritten();  // what the game has would survive its end
bool WaitForDisk();   // the same, and a power cut; that takes as long as a frame or more
bool HasRoom();       // on the disk
// The record can't be stored as it is, whatever the disk says.
void NoteUnstored(const std::string& table, int id);
// An action that belongs together has failed. These tables are as they were before it, and what the game has
// of them must follow.
Event<const std::set<std::string>&>& OnUndone();

}  // namespace DBHelper
