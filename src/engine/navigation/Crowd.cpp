#include "engine/navigation/Crowd.h"

#include <limits>

namespace {

constexpr float kInfinite = std::numeric_limits<float>::infinity();
constexpr float kMoment = 0.15f;  // seconds between a course's places
constexpr float kBody = 0.85f;    // with a little air around it
constexpr float kLane = 0.4f;     // so far apart are the ways to choose from
constexpr int kLanes = 4;         // on each side

// What people avoid, against walking right through somebody, which is 1.
constexpr float kOtherLane = 0.07f;  // than until now, for each unit of length
constexpr float kLeftLane = 0.06f;   // for each unit as well
constexpr float kFurniture = 1.5f;
constexpr float kSlowness = 0.08f;
constexpr float kPatience = 0.5f;  // each second in which it waits to set out

Course Foresee(Agent agent, Vector2 aside, float pace, double now) {
  agent.turns = false;
  agent.aside = aside;
  agent.pace = pace;
  Course course{now, {}, {}};
  course.Set(0, agent.Position());
  for (size_t i = 1; i <= Course::kMoments; ++i) {
    agent.Advance(kMoment);
    course.Set(i, agent.Position());
  }
  return course;
}

bool Touch(const Room& a, const Room& b) {
  return a.low.x < b.high.x + kBody && b.low.x < a.high.x + kBody && a.low.y < b.high.y + kBody &&
         b.low.y < a.high.y + kBody;
}

// How long and how closely they touch; walking right through somebody counts about 1. What is far ahead
// counts less.
float Closeness(const Course& a, const Course& b) {
  constexpr float kFading = 0.12f;
  std::array<float, Course::kMoments> touch;
  for (size_t i = 0; i < touch.size(); ++i) {
    const Vector2 from = a[i] - b[i], way = a[i + 1] - b[i + 1] - from;
    const float share = -Dot(from, way) / (Dot(way, way) + 1e-9f);
    const Vector2 nearest = from + way * std::clamp(share, 0.f, 1.f);
    touch[i] = std::max(0.f, 1 - nearest.Length() / kBody);
  }
  float sum = 0, weight = 1;
  for (float one : touch) {
    sum += one * weight;
    weight -= kFading;
  }
  return sum;
}

// Stops counting where it is too much.
float Crowding(const Course& mine, std::span<const Passer> others, float tooMuch = kInfinite) {
  const Room room(mine);
  float sum = 0;
  for (auto other = others.begin(); other != others.end() && sum < tooMuch; ++other)
    if (Touch(room, other->room)) sum += Closeness(mine, other->course);
  return sum;
}

// How far it leads into the furniture. Nobody sees a little of that.
float Straying(const Course& course, const NavigationMesh& ground) {
  constexpr float kUnseen = 0.1f;
  float farthest = kUnseen;
  for (size_t i = 0; i <= Course::kMoments; ++i)
    farthest = std::max(farthest, (ground.Nearest(course[i]) - course[i]).Length());
  return farthest - kUnseen;
}

Course StepAside(Agent& agent, std::span<const Passer> others, const NavigationMesh& ground, double now) {
  const Course straight = Foresee(agent, {}, 1, now);
  const Vector2 way = straight[2] - straight[0];
  const Vector2 right = Vector2{-way.y, way.x} * (1 / std::max(way.Length(), 1e-6f));
  const float lastSide = Dot(agent.aside, right);

  struct Lane {
    float side, cost;
  };
  std::array<Lane, 2 * kLanes + 1> lanes;
  for (int i = 0; auto& [side, cost] : lanes) {
    side = kLane * float(i++ - kLanes);
    cost = kOtherLane * std::abs(side - lastSide) + kLeftLane * std::max(0.f, -side);
  }
  std::ranges::sort(lanes, {}, &Lane::cost);

  Course chosen = straight;
  float least = kInfinite;
  for (auto [side, cost] : lanes) {
    if (cost >= least) break;
    const Course course = side == 0 ? straight : Foresee(agent, right * side, 1, now);
    cost += Crowding(course, others, least - cost);
    if (cost >= least) continue;
    cost += kFurniture * Straying(course, ground);
    if (cost >= least) continue;
    least = cost;
    chosen = course;
    agent.aside = right * side;
  }
  return chosen;
}

}  // namespace

Room::Room(const Course& course)
    : low{std::ranges::min(course.x), std::ranges::min(course.y)},
      high{std::ranges::max(course.x), std::ranges::max(course.y)} {}

Course Course::From(double later) const {
  Course course{later, {}, {}};
  const float passed = float(later - now) / kMoment;
  for (size_t i = 0; i <= kMoments; ++i) {
    const float at = float(i) + passed;
    const size_t next = std::min(size_t(at) + 1, kMoments);
    course.Set(i, Mix((*this)[next - 1], (*this)[next], at - float(next - 1)));  // and straight on
  }
  return course;
}

Course Stand(Vector2 place, double now) {
  Course course{now, {}, {}};
  course.x.fill(place.x);
  course.y.fill(place.y);
  return course;
}

Course GiveWay(Agent& agent, std::span<Passer> others, const NavigationMesh& ground, double now,
               float patience) {
  Course chosen = StepAside(agent, others, ground, now);
  agent.pace = 1;

  // Who hasn't set out yet is in nobody's way and can wait for everybody.
  const bool isStanding = !agent.HasSetOut();
  if (!isStanding) others = {others.begin(), std::ranges::partition(others, &Passer::goesFirst).begin()};
  float least = Crowding(chosen, others);
  for (float pace : {0.5f, 0.2f, 0.f}) {
    if (isStanding != (pace == 0)) continue;
    float cost = isStanding ? kPatience * patience : kSlowness * (1 - pace);
    if (cost >= least) continue;
    const Course course = Foresee(agent, agent.aside, pace, now);
    cost += Crowding(course, others, least - cost);
    if (cost >= least) continue;
    least = cost;
    chosen = course;
    agent.pace = pace;
  }
  return chosen;
}
