#include "level/moving/Track.h"

static bool IsStraight(Vector3 before, Vector3 corner, Vector3 after) {
  return (after - before).Length() > 0.999f * ((corner - before).Length() + (after - corner).Length());
}

Track::Track(const std::vector<Vector3>& given, float bend) : points{given.front()} {
  constexpr int kSteps = 8;  // to each half of a bend
  for (size_t i = 0; i < given.size(); ++i) {
    Vector3 corner = given[i];
    bool isEnd = i == 0 || i + 1 == given.size();
    if (bend == 0 || isEnd || IsStraight(given[i - 1], corner, given[i + 1])) {
      Add(corner);
      corners.push_back(Length());
      continue;
    }
    Vector3 back = given[i - 1] - corner, ahead = given[i + 1] - corner;
    float reach = std::min({bend, back.Length(), ahead.Length()});
    Vector3 from = corner + back.Normalized() * reach, to = corner + ahead.Normalized() * reach;
    for (int step = 0; step <= 2 * kSteps; ++step) {
      float share = float(step) / (2 * kSteps);
      Add(Mix(Mix(from, corner, share), Mix(corner, to, share), share));
      if (step == kSteps) corners.push_back(Length());
    }
  }
}

void Track::Add(Vector3 point) {
  float way = (point - points.back()).Length();
  if (way == 0) return;
  distances.push_back(Length() + way);
  points.push_back(point);
}

Vector3 Track::PlaceAt(float distance) const {
  auto next = std::ranges::lower_bound(distances, distance) - distances.begin();
  if (next == 0) return points.front();
  if (next == std::ssize(distances)) return points.back();
  auto i = size_t(next);
  return Mix(points[i - 1], points[i], (distance - distances[i - 1]) / (distances[i] - distances[i - 1]));
}

Quaternion Track::FacingAt(float distance, float length) const {
  float middle = std::clamp(distance, length / 2, Length() - length / 2);
  Vector3 way = PlaceAt(middle + length / 2) - PlaceAt(middle - length / 2);
  return Quaternion::Towards(way);
}

void Rolling::Advance(float end, float fastest, float seconds) {
  float room = std::max(0.f, end - distance);
  speed = std::min({speed + kSpeedsUp * seconds, fastest, std::sqrt(2 * kBrakes * room)});
  distance += std::min(speed * seconds, room);
  if (distance == end) speed = 0;
}
