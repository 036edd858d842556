/*
 * Finds where a ray first meets a box or the triangles of a model. Each test moves the ray into
 * the space of the box or part, where the geometry is stored. Distances found there hold in the
 * world too, so HitModel can compare parts of different sizes by one number.
 */
#include "engine/render/Ray.h"

#include "engine/render/Model.h"

// The ray as the place sees it. Its direction is not of length 1 there, so that distances stay those of the
// world.
static Ray Inside(const Ray& ray, const Transform& place) {
  Transform inverse = place.Inverse();
  return {inverse * ray.origin, inverse.Direction(ray.direction)};
}

// Cuts the ray with the two planes of each axis and keeps the span inside all three. From z = -5
// along +z, a box from -1 to 1 gives enter 4, leave 6 and a normal of z = -1. As enter starts at
// 0, a box behind the ray has leave below it and is missed.
std::optional<RayHit> HitBox(const Ray& ray, const Bounds& box, const Transform& place) {
  if (box.IsEmpty()) return {};
  Ray local = Inside(ray, place);
  float enter = 0, leave = 1e30f;
  Vector3 normal = local.direction * -1;  // if the ray begins inside
  float Vector3::* axes[] = {&Vector3::x, &Vector3::y, &Vector3::z};
  for (auto axis : axes) {
    float direction = local.direction.*axis, low = box.low.*axis - local.origin.*axis,
          high = box.high.*axis - local.origin.*axis;
    // Parallel to these two planes, the ray is either between them all along or misses; dividing
    // by the direction would be useless.
    if (std::abs(direction) < 1e-9f) {
      if (low > 0 || high < 0) return {};
      continue;
    }
    float nearSide = (direction > 0 ? low : high) / direction;
    if (nearSide > enter) {
      enter = nearSide;
      normal = {};
      normal.*axis = direction > 0 ? -1.f : 1.f;
    }
    leave = std::min(leave, (direction > 0 ? high : low) / direction);
  }
  if (enter > leave) return {};
  return RayHit{enter, ray.origin + ray.direction * enter, place.Normal(normal).Normalized()};
}

// The Möller-Trumbore test. Changes distance and normal only for a hit nearer than the given
// distance, so calls in a row leave the nearest. u and v are the weights of b and c at the point;
// size is positive only if Cross(ab, ac) points against the ray.
static void HitTriangle(const Ray& ray, Vector3 a, Vector3 b, Vector3 c, float& distance, Vector3& normal) {
  Vector3 ab = b - a, ac = c - a, across = Cross(ray.direction, ac);
  float size = Dot(ab, across);
  if (size < 1e-12f) return;  // seen from behind, or from its edge
  Vector3 from = ray.origin - a, beside = Cross(from, ab);
  float u = Dot(from, across) / size, v = Dot(ray.direction, beside) / size, t = Dot(ac, beside) / size;
  if (u < 0 || v < 0 || u + v > 1 || t < 0 || t >= distance) return;
  distance = t;
  normal = Cross(ab, ac);
}

std::optional<RayHit> HitModel(const Ray& ray, const ModelInstance& instance) {
  constexpr float kFar = 1e30f;
  float distance = kFar;
  Vector3 normal;
  if (!instance.GetModel()) return {};
  auto& parts = instance.GetModel()->parts;
  for (size_t i = 0; i < parts.size(); ++i) {
    const Mesh* mesh = parts[i].mesh.get();
    Transform place = instance.PlaceOf(int(i));
    // The box spares most misses the walk over all triangles.
    if (!mesh || !HitBox(ray, mesh->bounds, place)) continue;
    Ray local = Inside(ray, place);
    Vector3 found;
    float before = distance;
    for (size_t k = 0; k < mesh->indices.size(); k += 3) {
      auto corner = [&](size_t which) { return mesh->vertices[mesh->indices[k + which]].position; };
      HitTriangle(local, corner(0), corner(1), corner(2), distance, found);
    }
    // The normal is found in the part's space, so it is turned into the world with the place of
    // the part that was hit.
    if (distance < before) normal = place.Normal(found);
  }
  if (distance == kFar) return {};
  return RayHit{distance, ray.origin + ray.direction * distance, normal.Normalized()};
}
