#pragma once
#include "engine/base/Geometry.h"

namespace LevelPassSpeedColorHelper {

Colour GetColor(float percentValue);  // of a level that was finished faster than so many of the others did

}  // namespace LevelPassSpeedColorHelper
