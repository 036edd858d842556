// Pictures from vector drawings.
#pragma once
#include <string_view>

#include "engine/base/Geometry.h"
#include "engine/base/Image.h"

Vector2 SizeOfSvg(std::string_view svg);  // that of its viewBox if it says no other; zero if it has none
Image DrawSvg(std::string_view svg, Vector2 pixels);  // stretched to this size; any thread may draw
