// With the environment variable PICTURES, tests save there what they draw.
#pragma once
#include <cstdlib>
#include <string>

#include "engine/base/Image.h"

inline void KeepPicture(const Image& image, const std::string& name) {
  if (const char* folder = std::getenv("PICTURES")) image.SavePng(std::string(folder) + "/" + name + ".png");
}
