// A line that things move along: a belt, rails, a lane for cars. They are at a distance from its beginning.
#pragma once
#include <vector>

#include "engine/base/Geometry.h"

class Track {
 public:
  Track() = default;
  // A bend begins and ends so far from its corner.
  explicit Track(const std::vector<Vector3>& corners, float bend = 0);

  float Length() const { return distances.back(); }
  float DistanceTo(size_t corner) const { return corners[corner]; }
  Vector3 PlaceAt(float distance) const;
  // Of a thing of that length, which has its front and its end on the line.
  Quaternion FacingAt(float distance, float length) const;

 private:
  void Add(Vector3 point);

  std::vector<Vector3> points{{}};
  std::vector<float> distances{0}, corners;
};

// Goes along a track and brakes, to come to rest where it should.
struct Rolling {
  static constexpr float kSpeedsUp = 5, kBrakes = 6;

  float distance = 0, speed = 0;

  float BrakingDistance() const { return speed * speed / (2 * kBrakes); }
  void Advance(float end, float fastest, float seconds);
};
