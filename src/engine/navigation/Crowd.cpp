#include "engine/navigation/Crowd.h"

#include <limits>

namespace {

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

float Dot(Vector2 a, Vector2 b) { return a.x * b.x + a.y * b.y; }

Course Foresee(Agent agent, Vector2 aside, float pace, double now) {
  agent.turns = false;
  agent.aside = aside;
  agent.pace = pace;
  Course course{now, {}};
  for (Vector2& place : course.places) {
    place = agent.Position();
    agent.Advance(kMoment);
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
  float sum = 0, weight = 1;
  Vector2 from = a.places[0] - b.places[0];
  for (size_t i = 1; i < a.places.size(); ++i, weight -= kFading) {
    const Vector2 to = a.places[i] - b.places[i], way = to - from;
    const float square = Dot(way, way);
    const Vector2 nearest = from + way * (square > 0 ? std::clamp(-Dot(from, way) / square, 0.f, 1.f) : 0);
    if (Dot(nearest, nearest) < kBody * kBody) sum += (1 - nearest.Length() / kBody) * weight;
    from = to;
  }
  return sum;
}

float Crowding(const Course& mine, std::span<const Passer> others) {
  const Room room(mine);
  float sum = 0;
  for (auto& other : others)
    if (Touch(room, other.room)) sum += Closeness(mine, other.course);
  return sum;
}

float CrowdingByFirst(const Course& mine, std::span<const Passer> others) {
  float sum = 0;
  for (auto& other : others) sum += other.goesFirst ? Closeness(mine, other.course) : 0;
  return sum;
}

// How far it leads into the furniture. Nobody sees a little of that.
float Straying(const Course& course, const NavigationMesh& ground) {
  constexpr float kUnseen = 0.1f;
  float farthest = kUnseen;
  for (Vector2 place : course.places) farthest = std::max(farthest, (ground.Nearest(place) - place).Length());
  return farthest - kUnseen;
}

Course StepAside(Agent& agent, std::span<const Passer> others, const NavigationMesh& ground, double now) {
  Course chosen = Foresee(agent, {}, 1, now);
  const Vector2 way = chosen.places[2] - chosen.places[0];
  const Vector2 right = Vector2{-way.y, way.x} * (1 / std::max(way.Length(), 1e-6f));
  const float lastSide = Dot(agent.aside, right);

  float least = std::numeric_limits<float>::infinity();
  for (int lane = 0; lane <= 2 * kLanes; ++lane) {  // from the middle outwards
    const float side = kLane * float(lane % 2 ? (lane + 1) / 2 : -lane / 2);
    float cost = kOtherLane * std::abs(side - lastSide) + kLeftLane * std::max(0.f, -side);
    if (cost >= least) continue;
    const Course course = lane == 0 ? chosen : Foresee(agent, right * side, 1, now);
    cost += Crowding(course, others);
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

Room::Room(const Course& course) : low(course.places[0]), high(low) {
  for (Vector2 place : course.places) {
    low = {std::min(low.x, place.x), std::min(low.y, place.y)};
    high = {std::max(high.x, place.x), std::max(high.y, place.y)};
  }
}

Course Course::From(double later) const {
  Course course{later, {}};
  const float passed = float(later - now) / kMoment;
  for (size_t i = 0; i < places.size(); ++i) {
    const float at = float(i) + passed;
    const size_t next = std::min(size_t(at) + 1, places.size() - 1);
    course.places[i] = Mix(places[next - 1], places[next], at - float(next - 1));  // and straight on
  }
  return course;
}

Course Stand(Vector2 place, double now) {
  Course course{now, {}};
  course.places.fill(place);
  return course;
}

Course GiveWay(Agent& agent, std::span<const Passer> others, const NavigationMesh& ground, double now,
               float patience) {
  Course chosen = StepAside(agent, others, ground, now);
  agent.pace = 1;

  // Who hasn't set out yet is in nobody's way and can wait for everybody.
  const bool isStanding = !agent.HasSetOut();
  const auto crowding = isStanding ? Crowding : CrowdingByFirst;
  float least = crowding(chosen, others);
  for (float pace : {0.5f, 0.2f, 0.f}) {
    if (isStanding != (pace == 0)) continue;
    float cost = isStanding ? kPatience * patience : kSlowness * (1 - pace);
    if (cost >= least) continue;
    const Course course = Foresee(agent, agent.aside, pace, now);
    cost += crowding(course, others);
    if (cost >= least) continue;
    least = cost;
    chosen = course;
    agent.pace = pace;
  }
  return chosen;
}
