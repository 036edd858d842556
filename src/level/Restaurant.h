#pragma once
#include "level/Manager.h"

// Brings a level's scene to life: its benches, tables and staff as its plan describes them and as the player
// left them. Everything stands below the scene's object and goes with it.
Manager& OpenRestaurant(LevelScene& scene);
