// How people give way: they step aside for each other and for those who stand, and wait a moment where there
// is no room for that.
#pragma once
#include <array>
#include <span>

#include "engine/navigation/Agent.h"

// Where somebody will be in the next moments, as it looks now.
struct Course {
  double now = 0;
  std::array<Vector2, 8> places;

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
Course GiveWay(Agent& agent, std::span<const Passer> others, const NavigationMesh& ground, double now,
               float patience);
