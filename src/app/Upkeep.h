#pragma once
#include "engine/tasks/Routine.h"

namespace DataManagement {
class IStoragesContainer;
}

// Goes on for as long as the game is played: the backend gets a save once in each interval of the settings,
// an advertisement is kept ready, and the player learns when the disk is full.
Routine<> Upkeep(DataManagement::IStoragesContainer& storagesContainer);

Routine<> TellThatNothingIsStored();  // ends when he has read it
