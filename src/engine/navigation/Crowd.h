// How people give way: they step aside for each other and for those who stand, and wait a moment where there
// is no room for that.
#pragma once
#include <array>
#include <span>

#include "engine/navigation/Agent.h"

// Where somebody will be in the next moments, as it looks now. The coordinates stand apart, so that the
// processor reckons with several places at once.
struct Course {
  static constexpr size_t kMoments = 8;
  double now = 0;
  std::array<float, kMoments + 1> x, y;

  Vector2 operator[](size_t moment) const { return {x[moment], y[moment]}; }
  void Set(size_t moment, Vector2 place) {
    x[moment] = place.x;
    y[moment] = place.y;
  }
  Course From(double later) const;
};

Course Stand(Vector2 place, double now);

// That somebody takes on a course.
struct Room {
  Vector2 low, high;

  explicit Room(const Course& course);
};

struct Passer {
  Course course;
  bool goesFirst;  // others wait for this one, so that somebody always goes on
  Room room{course};
};

// Decides how the agent gives way until it looks again, which is enough a few times a second. `patience` is
// the time for which it has been waiting to set out.
Course GiveWay(Agent& agent, std::span<Passer> others, const NavigationMesh& ground, double now,
               float patience);
