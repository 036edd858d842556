#pragma once
#include "level/Manager.h"

// Adds to a level's scene what can work: benches, tables and those who bring guests and staff, as its plan
// describes them. Everything stands below the scene's object and goes with it.
Manager& BuildRestaurant(LevelScene& scene);
