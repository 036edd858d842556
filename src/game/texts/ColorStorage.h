#pragma once
#include <map>

#include "engine/base/Geometry.h"

// The colours that tables name by a number. look/colours.json tells what each is for.
class ColorStorage {
 public:
  static constexpr int DEFAULT_WINDOW_BACKGROUND_COLOR_ID = 40;

  ColorStorage();
  static ColorStorage& Get();

  Colour GetColorById(int id) const;  // a bright yellow where there is none

 private:
  std::map<int, Colour> colours;
};
