// The values that designers change without a new version of the game.
#pragma once
#include "engine/tasks/Task.h"

namespace RemoteConfig {

Task<> FetchDataAsync();  // if the last ones are old or unproved, or the game is new
void Apply();             // puts what is there into the tables; without newer values the last ones hold
Task<> Prove();           // the game has started with them, and goes on for a while

}  // namespace RemoteConfig
