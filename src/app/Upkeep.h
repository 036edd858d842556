#pragma once
#include "engine/tasks/Routine.h"

namespace DataManagement {
class IStoragesContainer;
}

// Goes on for as long as the game is played: the backend gets a save once in each interval of the settings,
// and an advertisement is kept ready.
Routine<> Upkeep(DataManagement::IStoragesContainer& storagesContainer);
