// Turns a drawn shape into the distances to its edge. Such a picture can be shown at any size, with any
// outline.
#pragma once
#include <cstdint>
#include <span>

#include "engine/base/Image.h"

// `coverage` is the share of each pixel that the shape covers, row by row. The result is larger by `spread`
// on each side; its alpha is 128 at the edge, 255 `spread` pixels inside and 0 as far outside.
Image MakeDistanceImage(std::span<const uint8_t> coverage, int width, int height, int spread);
