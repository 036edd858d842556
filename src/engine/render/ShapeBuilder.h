// Builds the simple solids that models are made of. Each stands on y = 0 around the y axis.
#pragma once
#include <vector>

#include "engine/base/Geometry.h"

struct ShapeVertex {
  Vector3 position, normal;
};

struct Shape {
  std::vector<ShapeVertex> vertices;
  std::vector<int> indices;  // three a triangle, anticlockwise from outside
};

// How a solid turns about the y axis: `sides` flat sides on the whole turn, built from one angle to another
// (degrees, from x towards z).
struct Turning {
  int sides = 14;
  float from = 0, to = 360;
};

Shape BuildBox(Vector3 size, float round, int steps);
Shape BuildBall(float radius, const Turning& turning);
Shape BuildCapsule(float radius, float height, const Turning& turning);
Shape BuildCylinder(float radius, float height, float round, const Turning& turning);
// The outline holds radius and height of each ring, from the bottom to the top. Smooth ones have no edges
// between rings.
Shape BuildLathe(const std::vector<Vector2>& outline, bool smooth, const Turning& turning);
// The same outline with more points, which lie on a curve through the given ones.
std::vector<Vector2> CurveThrough(const std::vector<Vector2>& outline, int steps);
