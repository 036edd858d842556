// A warm sun, a cool sky above and warm ground below: what makes painted toys of the shapes.
#pragma once
#include <nlohmann/json_fwd.hpp>

#include "engine/base/Geometry.h"

struct Light {
  Vector3 toSun{0, 1, 0};
  Vector3 sun, sky{1, 1, 1}, ground{1, 1, 1};  // brightness in red, green and blue
  Vector3 rim;                                 // on edges turned away from the viewer
  float foot = 1, footHeight = .55f;           // sides darken to this near the floor
  float softness = .09f;                       // half the width of a shadow's edge
  float floor = 0;                             // the height of the floor

  // Takes over the parts that the data has; lengths there are multiplied by the scale.
  void Read(const nlohmann::json& data, float scale);
};
