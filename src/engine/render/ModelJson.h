// Small helpers to read geometry from JSON; only for source files, since the JSON header is heavy.
#pragma once
#include <nlohmann/json.hpp>

#include "engine/base/Geometry.h"

// [x, y, z], or one number for all three.
inline Vector3 ReadVector(const nlohmann::json& data) {
  if (data.is_number()) return Vector3{1, 1, 1} * data.get<float>();
  return {data.at(0).get<float>(), data.at(1).get<float>(), data.at(2).get<float>()};
}
