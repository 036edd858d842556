#pragma once
#include "level/LevelScene.h"

// Brings the street before the restaurant to life: who passes by on foot or by car, and the crossing.
void BuildStreet(LevelScene& scene);
