#include "engine/render/ShapeBuilder.h"

namespace {

// A point of an outline that is turned about the y axis: x is the radius, y the height.
struct RingPoint {
  Vector2 position, normal;
};

// Two neighbours make a ring of sides; an edge has one point for each side of it.
using Outline = std::vector<std::array<RingPoint, 2>>;

void AddTriangle(Shape& shape, int a, int b, int c) {
  Vector3 p = shape.vertices[a].position, q = shape.vertices[b].position, r = shape.vertices[c].position;
  if (Cross(q - p, r - p).Length() > 1e-8f) shape.indices.insert(shape.indices.end(), {a, b, c});
}

Shape Turn(const Outline& outline, const Turning& turning) {
  Shape shape;
  // A whole turn has a side in front, not an edge: with four sides it is a square that stands straight.
  bool isWhole = std::abs(turning.to - turning.from) >= 360;
  float first = isWhole ? .5f : 0;
  int sides = std::max(isWhole ? 3 : 1, turning.sides);
  for (auto& [low, high] : outline) {
    int ring = int(shape.vertices.size());
    for (int i = 0; i <= sides; ++i) {
      float angle = Mix(turning.from, turning.to, (float(i) + first) / float(sides)) * kDegrees;
      float c = std::cos(angle), s = std::sin(angle);
      for (auto& point : {low, high})
        shape.vertices.push_back({{point.position.x * c, point.position.y, point.position.x * s},
                                  {point.normal.x * c, point.normal.y, point.normal.x * s}});
    }
    for (int i = ring; i < ring + sides * 2; i += 2) {
      AddTriangle(shape, i, i + 1, i + 3);
      AddTriangle(shape, i, i + 3, i + 2);
    }
  }
  return shape;
}

Vector2 Normalized(Vector2 v) {
  float length = v.Length();
  return length > 0 ? v * (1 / length) : v;
}

Vector2 Across(Vector2 from, Vector2 to) { return Normalized({to.y - from.y, from.x - to.x}); }

// A quarter of a circle about a centre, as part of an outline; angles go from below (-90) to above (90).
void AddArc(Outline& outline, Vector2 centre, float radius, float from, float to, int steps) {
  RingPoint last{};
  for (int i = 0; i <= steps; ++i) {
    float angle = Mix(from, to, float(i) / float(steps)) * kDegrees;
    Vector2 normal{std::cos(angle), std::sin(angle)};
    RingPoint point{centre + normal * radius, normal};
    if (i) outline.push_back({last, point});
    last = point;
  }
}

void AddLine(Outline& outline, Vector2 from, Vector2 to) {
  Vector2 normal = Across(from, to);
  outline.push_back({RingPoint{from, normal}, RingPoint{to, normal}});
}

int BevelSteps(float round) { return round >= .1f ? 2 : 1; }

}  // namespace

Shape BuildBox(Vector3 size, float round, int steps) {
  round = steps ? std::min({round, size.x / 2, size.y / 2, size.z / 2}) : 0;
  steps = std::max(steps, 1);
  Vector3 inner{size.x / 2 - round, size.y / 2 - round, size.z / 2 - round};
  int around = 4 * (steps + 1), rings = 2 * (steps + 1);
  Shape shape;
  for (int ring = 0; ring < rings; ++ring) {
    bool upper = ring > steps;
    float latitude = (float(ring - (upper ? 1 : 0)) / float(steps) - 1) * 90 * kDegrees;
    for (int i = 0; i < around; ++i) {
      int corner = i / (steps + 1);
      float angle = (float(corner) + float(i % (steps + 1)) / float(steps)) * 90 * kDegrees;
      Vector3 centre{corner == 0 || corner == 3 ? inner.x : -inner.x, upper ? inner.y : -inner.y,
                     corner < 2 ? inner.z : -inner.z};
      Vector3 normal{std::cos(latitude) * std::cos(angle), std::sin(latitude),
                     std::cos(latitude) * std::sin(angle)};
      shape.vertices.push_back({centre + normal * round + Vector3{0, size.y / 2, 0}, normal});
    }
  }
  for (int ring = 0; ring + 1 < rings; ++ring)
    for (int i = 0; i < around; ++i) {
      int a = ring * around + i, b = ring * around + (i + 1) % around;
      AddTriangle(shape, a, a + around, b + around);
      AddTriangle(shape, a, b + around, b);
    }
  int top = (rings - 1) * around, corner = steps + 1;
  AddTriangle(shape, 0, corner, 2 * corner);
  AddTriangle(shape, 0, 2 * corner, 3 * corner);
  AddTriangle(shape, top, top + 2 * corner, top + corner);
  AddTriangle(shape, top, top + 3 * corner, top + 2 * corner);
  return shape;
}

Shape BuildBall(float radius, const Turning& turning) {
  Outline outline;
  AddArc(outline, {0, radius}, radius, -90, 90, std::max(3, turning.sides / 2));
  return Turn(outline, turning);
}

Shape BuildCapsule(float radius, float height, const Turning& turning) {
  Outline outline;
  int steps = std::max(2, turning.sides / 4);
  AddArc(outline, {0, radius}, radius, -90, 0, steps);
  if (height > 2 * radius) AddLine(outline, {radius, radius}, {radius, height - radius});
  AddArc(outline, {0, std::max(radius, height - radius)}, radius, 0, 90, steps);
  return Turn(outline, turning);
}

Shape BuildCylinder(float radius, float height, float round, const Turning& turning) {
  round = std::min({round, radius, height / 2});
  int steps = BevelSteps(round);
  Outline outline;
  AddLine(outline, {0, 0}, {radius - round, 0});
  if (round > 0) AddArc(outline, {radius - round, round}, round, -90, 0, steps);
  AddLine(outline, {radius, round}, {radius, height - round});
  if (round > 0) AddArc(outline, {radius - round, height - round}, round, 0, 90, steps);
  AddLine(outline, {radius - round, height}, {0, height});
  return Turn(outline, turning);
}

std::vector<Vector2> CurveThrough(const std::vector<Vector2>& points, int steps) {
  std::vector<Vector2> curve;
  auto at = [&](size_t i) { return points[std::clamp<size_t>(i, 1, points.size()) - 1]; };
  for (size_t i = 1; i < points.size(); ++i)
    for (int step = 0; step < steps; ++step) {
      float t = float(step) / float(steps);
      Vector2 a = at(i - 1), b = at(i), c = at(i + 1), d = at(i + 2);
      Vector2 point = (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) +
                       (b * 3 - a - c * 3 + d) * (t * t * t)) *
                      .5f;
      curve.push_back({std::max(0.f, point.x), point.y});
    }
  curve.push_back(points.back());
  return curve;
}

Shape BuildLathe(const std::vector<Vector2>& points, bool smooth, const Turning& turning) {
  Outline outline;
  for (size_t i = 0; i + 1 < points.size(); ++i) AddLine(outline, points[i], points[i + 1]);
  if (smooth && !outline.empty()) {
    auto join = [](RingPoint& below, RingPoint& above) {
      below.normal = above.normal = Normalized(below.normal + above.normal);
    };
    for (size_t i = 0; i + 1 < outline.size(); ++i) join(outline[i][1], outline[i + 1][0]);
    auto &first = outline.front()[0], &last = outline.back()[1];
    if (first.position == last.position) join(last, first);
    if (first.position.x < .002f) first.normal = {0, first.normal.y < 0 ? -1.f : 1.f};
    if (last.position.x < .002f) last.normal = {0, last.normal.y < 0 ? -1.f : 1.f};
  }
  return Turn(outline, turning);
}
