#pragma once
#include "engine/base/Geometry.h"

namespace HardPopupHelper {

void Give(Vector2 startPosition);  // hard currency, which flies from there to the HUD

}  // namespace HardPopupHelper
