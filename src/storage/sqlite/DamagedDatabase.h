#pragma once
#include <string>

// Keeps a database that SQLite can't read under another name, so that a new one can begin in its place. What
// it held can come back from the backend, but only into a sound one. To be called before the database is
// opened.
void SetAsideIfDamaged(const std::string& path);

// Whether the player's progress can be kept there: there is room, and it may be opened and changed. To be
// asked before the database is opened.
bool CanWriteDatabase(const std::string& path);

// For a database in which some rows can't be read: they stay in a copy before others take their place.
void KeepCopyOfDamaged(const std::string& path);
