#pragma once

// Loads all records of the player. The game tables must be there.
void InitUserStorages();
