// Smaller sizes of a picture, for where it is drawn small.
#pragma once
#include "engine/base/Image.h"

inline constexpr int kFewestPixels = 32;  // of the smallest size's shorter side

Image Halved(const Image& image);  // each pixel from four, so that edges are smooth

// All sizes for ImageSizes, packed. Halving ends where a side would lose a pixel.
std::string PackWithHalves(Image image);
