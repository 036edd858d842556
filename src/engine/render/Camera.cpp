#include "engine/render/Camera.h"

Camera Camera::LookingAt(Vector3 target, float pitch, float yaw, float distance) {
  Quaternion turn = Quaternion::Euler({-pitch, yaw, 0});
  Camera camera;
  camera.place = Transform::Of(target + turn * Vector3{0, 0, distance}, turn);
  return camera;
}

Vector2 Camera::HalfView(float distance) const {
  float half = fieldOfView > 0 ? std::tan(fieldOfView * kDegrees / 2) * distance : height / 2;
  return {half * screen.x / screen.y, half};
}

Vector3 Camera::ToScreen(Vector3 point) const {
  Vector3 seen = place.Inverse() * point;
  Vector2 half = HalfView(-seen.z);
  return {(seen.x / half.x + 1) / 2 * screen.x, (1 - seen.y / half.y) / 2 * screen.y, -seen.z};
}

Ray Camera::RayThrough(Vector2 pixel) const {
  Vector2 half = HalfView(1);
  Vector3 across{(pixel.x / screen.x * 2 - 1) * half.x, (1 - pixel.y / screen.y * 2) * half.y, 0};
  if (fieldOfView > 0) return {place.origin, place.Direction(across + Vector3{0, 0, -1}).Normalized()};
  return {place * across, place.Direction({0, 0, -1}).Normalized()};
}

Rectangle Camera::ScreenBox(const Bounds& bounds) const {
  Bounds seen;
  for (Vector3 corner : bounds.Corners()) seen.Add(ToScreen(corner));
  return {seen.low.x, seen.low.y, seen.Size().x, seen.Size().y};
}

bool Camera::Sees(Vector3 centre, float radius) const {
  Vector3 seen = place.Inverse() * centre;
  Vector2 half = HalfView(std::max(0.f, -seen.z + radius));
  float reach = fieldOfView > 0 ? radius * 1.5f : radius;  // the view's sides are slanted
  return -seen.z + radius > nearest && -seen.z - radius < farthest && std::abs(seen.x) < half.x + reach &&
         std::abs(seen.y) < half.y + reach;
}

std::array<float, 16> Camera::Matrix(bool topRowFirst) const {
  Transform view = place.Inverse();
  Vector2 half = HalfView(1);
  float kx = 1 / half.x, ky = (topRowFirst ? -1 : 1) / half.y, depth = farthest - nearest;
  auto column = [&](Vector3 v, float w) -> std::array<float, 4> {
    if (fieldOfView > 0)
      return {v.x * kx, v.y * ky, (-v.z * (farthest + nearest) - 2 * farthest * nearest * w) / depth, -v.z};
    return {v.x * kx, v.y * ky, (-2 * v.z - (farthest + nearest) * w) / depth, w};
  };
  std::array<float, 16> matrix{};
  int i = 0;
  for (auto& one : {column(view.x, 0), column(view.y, 0), column(view.z, 0), column(view.origin, 1)})
    for (float value : one) matrix[size_t(i++)] = value;
  return matrix;
}
