// Rays through the world, and where they hit.
#pragma once
#include <optional>

#include "engine/base/Geometry.h"

struct Ray {
  Vector3 origin, direction;  // of length 1
};

struct RayHit {
  float distance;
  Vector3 point, normal;
};

class ModelInstance;

std::optional<RayHit> HitBox(const Ray& ray, const Bounds& box, const Transform& place);
std::optional<RayHit> HitModel(const Ray& ray, const ModelInstance& model);  // its triangles
