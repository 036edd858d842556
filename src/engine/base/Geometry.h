// Vectors, turns and boxes. y points up, z towards the viewer; angles are degrees.
#pragma once
#include <algorithm>
#include <array>
#include <cmath>

#include "engine/base/Colour.h"

inline constexpr float kDegrees = 3.14159265358979f / 180;

struct Vector2 {
  float x = 0, y = 0;

  friend Vector2 operator+(Vector2 a, Vector2 b) { return {a.x + b.x, a.y + b.y}; }
  friend Vector2 operator-(Vector2 a, Vector2 b) { return {a.x - b.x, a.y - b.y}; }
  friend Vector2 operator*(Vector2 a, float k) { return {a.x * k, a.y * k}; }
  friend Vector2 operator*(Vector2 a, Vector2 b) { return {a.x * b.x, a.y * b.y}; }
  friend bool operator==(Vector2, Vector2) = default;
  float& operator[](int axis) { return axis ? y : x; }
  float operator[](int axis) const { return axis ? y : x; }
  float Length() const { return std::sqrt(x * x + y * y); }
};

struct Vector3 {
  float x = 0, y = 0, z = 0;

  friend Vector3 operator+(Vector3 a, Vector3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
  friend Vector3 operator-(Vector3 a, Vector3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
  friend Vector3 operator*(Vector3 a, float k) { return {a.x * k, a.y * k, a.z * k}; }
  friend Vector3 operator*(Vector3 a, Vector3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
  friend bool operator==(Vector3, Vector3) = default;
  Vector3& operator+=(Vector3 b) { return *this = *this + b; }
  float Length() const { return std::sqrt(x * x + y * y + z * z); }
  Vector3 Normalized() const {
    float length = Length();
    return length > 0 ? *this * (1 / length) : Vector3{};
  }
};
inline float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }
inline float Dot(Vector3 a, Vector3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
inline Vector3 Abs(Vector3 v) { return {std::abs(v.x), std::abs(v.y), std::abs(v.z)}; }
inline Vector3 Cross(Vector3 a, Vector3 b) {
  return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}

template <class T>
T Mix(T a, T b, float t) {
  return a + (b - a) * t;
}

// A turn in space.
struct Quaternion {
  float x = 0, y = 0, z = 0, w = 1;

  static Quaternion About(Vector3 axis, float degrees) {
    float half = degrees * kDegrees / 2, s = std::sin(half);
    return {axis.x * s, axis.y * s, axis.z * s, std::cos(half)};
  }
  // Upright, with the front along that way.
  static Quaternion Towards(Vector3 way) { return About({0, 1, 0}, std::atan2(way.x, way.z) / kDegrees); }
  // Turns about z first, then x, then y.
  static Quaternion Euler(Vector3 degrees) {
    return About({0, 1, 0}, degrees.y) * About({1, 0, 0}, degrees.x) * About({0, 0, 1}, degrees.z);
  }
  // The turn that brings x, y and z onto these axes, which stand at right angles and have length 1.
  static Quaternion FromAxes(Vector3 x, Vector3 y, Vector3 z) {
    float trace = x.x + y.y + z.z;
    if (trace > 0) {
      float s = std::sqrt(trace + 1) * 2;
      return {(y.z - z.y) / s, (z.x - x.z) / s, (x.y - y.x) / s, s / 4};
    }
    if (x.x > y.y && x.x > z.z) {
      float s = std::sqrt(1 + x.x - y.y - z.z) * 2;
      return {s / 4, (y.x + x.y) / s, (z.x + x.z) / s, (y.z - z.y) / s};
    }
    if (y.y > z.z) {
      float s = std::sqrt(1 + y.y - x.x - z.z) * 2;
      return {(y.x + x.y) / s, s / 4, (z.y + y.z) / s, (z.x - x.z) / s};
    }
    float s = std::sqrt(1 + z.z - x.x - y.y) * 2;
    return {(z.x + x.z) / s, (z.y + y.z) / s, s / 4, (x.y - y.x) / s};
  }
  friend Quaternion operator*(Quaternion a, Quaternion b) {
    return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y - a.x * b.z + a.y * b.w + a.z * b.x,
            a.w * b.z + a.x * b.y - a.y * b.x + a.z * b.w, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
  }
  friend Vector3 operator*(Quaternion q, Vector3 v) {
    Vector3 u{q.x, q.y, q.z};
    Vector3 t = Cross(u, v) * 2;
    return v + t * q.w + Cross(u, t);
  }
  friend bool operator==(Quaternion, Quaternion) = default;
  Quaternion Inverse() const { return {-x, -y, -z, w}; }
};
// The shorter way round.
inline Quaternion Mix(Quaternion a, Quaternion b, float t) {
  float toB = a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w < 0 ? -t : t, toA = 1 - t;
  Quaternion mixed{a.x * toA + b.x * toB, a.y * toA + b.y * toB, a.z * toA + b.z * toB,
                   a.w * toA + b.w * toB};
  float k = 1 / std::sqrt(mixed.x * mixed.x + mixed.y * mixed.y + mixed.z * mixed.z + mixed.w * mixed.w);
  return {mixed.x * k, mixed.y * k, mixed.z * k, mixed.w * k};
}

// Where a thing stands: its axes (columns) and its origin.
struct Transform {
  Vector3 x{1, 0, 0}, y{0, 1, 0}, z{0, 0, 1}, origin;

  static Transform Of(Vector3 position, Quaternion turn = {}, Vector3 scale = {1, 1, 1}) {
    const auto [x, y, z, w] = turn;
    return {Vector3{1 - 2 * (y * y + z * z), 2 * (x * y + z * w), 2 * (x * z - y * w)} * scale.x,
            Vector3{2 * (x * y - z * w), 1 - 2 * (x * x + z * z), 2 * (y * z + x * w)} * scale.y,
            Vector3{2 * (x * z + y * w), 2 * (y * z - x * w), 1 - 2 * (x * x + y * y)} * scale.z, position};
  }
  Vector3 Direction(Vector3 v) const { return x * v.x + y * v.y + z * v.z; }
  Vector3 operator*(Vector3 point) const { return Direction(point) + origin; }
  // A surface's normal; unlike other directions it stays upright on a stretched surface. Not of length 1.
  Vector3 Normal(Vector3 v) const { return Cross(y, z) * v.x + Cross(z, x) * v.y + Cross(x, y) * v.z; }
  Transform operator*(const Transform& inner) const {
    return {Direction(inner.x), Direction(inner.y), Direction(inner.z), *this * inner.origin};
  }
  Transform Inverse() const {
    Vector3 a = Cross(y, z), b = Cross(z, x), c = Cross(x, y);
    float k = Dot(x, a);
    k = k != 0 ? 1 / k : 0;
    Transform inverse{Vector3{a.x, b.x, c.x} * k, Vector3{a.y, b.y, c.y} * k, Vector3{a.z, b.z, c.z} * k, {}};
    inverse.origin = inverse.Direction(origin) * -1;
    return inverse;
  }
};

// A box along the axes. It is empty until something is added.
struct Bounds {
  Vector3 low{1e30f, 1e30f, 1e30f}, high{-1e30f, -1e30f, -1e30f};

  bool IsEmpty() const { return low.x > high.x; }
  Vector3 Centre() const { return (low + high) * .5f; }
  Vector3 Size() const { return high - low; }
  void Add(Vector3 p) {
    low = {std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z)};
    high = {std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z)};
  }
  std::array<Vector3, 8> Corners() const {
    std::array<Vector3, 8> corners;
    for (int i = 0; i < 8; ++i)
      corners[i] = {i & 1 ? high.x : low.x, i & 2 ? high.y : low.y, i & 4 ? high.z : low.z};
    return corners;
  }
  Bounds Moved(const Transform& place) const {  // the box around this box, seen from outside the place
    if (IsEmpty()) return {};
    const Vector3 half = Size() * .5f, centre = place * Centre();
    const Vector3 reach = Abs(place.x) * half.x + Abs(place.y) * half.y + Abs(place.z) * half.z;
    return {centre - reach, centre + reach};
  }
};

struct Rectangle {
  float x = 0, y = 0, width = 0, height = 0;

  friend bool operator==(const Rectangle&, const Rectangle&) = default;
  float Right() const { return x + width; }
  float Bottom() const { return y + height; }
  Vector2 Centre() const { return {x + width / 2, y + height / 2}; }
  bool Contains(Vector2 p) const { return p.x >= x && p.y >= y && p.x < Right() && p.y < Bottom(); }
  Rectangle Within(const Rectangle& other) const {
    float left = std::max(x, other.x), top = std::max(y, other.y);
    return {left, top, std::max(0.f, std::min(Right(), other.Right()) - left),
            std::max(0.f, std::min(Bottom(), other.Bottom()) - top)};
  }
};
