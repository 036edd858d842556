// Pictures from vector drawings.
#pragma once
#include <string_view>

#include "engine/base/Geometry.h"
#include "engine/base/Image.h"

Vector2 SizeOfSvg(std::string_view svg);              // zero (and logged) if it is none
Image DrawSvg(std::string_view svg, Vector2 pixels);  // stretched to this size; any thread may draw
