#include <doctest/doctest.h>

#include "engine/navigation/Agent.h"

namespace {

// A room of 10 by 10 with a counter from the left wall to the middle.
NavigationMesh Room() {
  return NavigationMesh({.floors = {{0, 0, 10, 10}}, .obstacles = {{0, 4, 5, 1}}, .margin = 0.25f}, {9, 9});
}

// Steps until the agent stands still; answers the time it took.
float WalkToEnd(Agent& agent, float step) {
  float time = 0;
  for (; !agent.HasArrived() && time < 60; time += step) agent.Advance(step);
  return time;
}

}  // namespace

TEST_CASE("an agent ends on the same spot at any frame rate") {
  const NavigationMesh room = Room();
  for (float stoppingDistance : {0.f, 0.5f}) {
    for (float step : {1 / 60.f, 7 / 60.f, 1.f}) {
      CAPTURE(stoppingDistance);
      CAPTURE(step);
      Agent agent;
      agent.stoppingDistance = stoppingDistance;
      agent.PlaceAt({1, 1});
      agent.SetDestination(room, {1, 8});
      CHECK(agent.RemainingDistance() == doctest::Approx(11.62f).epsilon(0.001));
      const float time = (11.62f - stoppingDistance) / 3.5f + 3.5f / 8;  // the last: speeding up and braking
      CHECK(std::abs(WalkToEnd(agent, step) - time) < step);
      CHECK(agent.CurrentSpeed() == 0);
      CHECK((agent.Position() - agent.Destination()).Length() ==
            doctest::Approx(stoppingDistance).epsilon(0.001));
    }
  }
}

TEST_CASE("halfway, too, agents of different frame rates are in the same place") {
  const NavigationMesh room = Room();
  Agent smooth, jerky;
  for (Agent* agent : {&smooth, &jerky}) {
    agent->PlaceAt({1, 1});
    agent->SetDestination(room, {1, 8});
  }
  for (int second = 0; second < 4; ++second) {
    for (int i = 0; i < 60; ++i) smooth.Advance(1 / 60.f);
    jerky.Advance(1);
    CHECK((smooth.Position() - jerky.Position()).Length() < 0.001f);
  }
}

TEST_CASE("an agent speeds up, brakes and keeps its speed only where it already goes") {
  const NavigationMesh room = Room();
  Agent agent;
  agent.PlaceAt({9, 1});
  agent.SetDestination(room, {9, 9});
  agent.Advance(0.25f);
  CHECK(agent.CurrentSpeed() == doctest::Approx(2));
  agent.Advance(1);
  CHECK(agent.CurrentSpeed() == 3.5f);
  agent.speed = 1;  // slowed down on the way
  agent.Advance(1);
  CHECK(agent.CurrentSpeed() == 1);
  agent.SetDestination(room, {9, 1});
  CHECK(agent.CurrentSpeed() == 0);
}

TEST_CASE("without brakes an agent passes its points at full speed") {
  const NavigationMesh room = Room();
  Agent agent;
  agent.brakes = false;
  agent.PlaceAt({9, 1});
  agent.SetDestination(room, {9, 5});
  WalkToEnd(agent, 1 / 60.f);
  CHECK(agent.Position() == Vector2{9, 5});
  agent.SetDestination(room, {9, 9});
  CHECK(agent.CurrentSpeed() == 3.5f);
}

TEST_CASE("an agent turns ahead of a corner, without a jerk, unless told not to") {
  const NavigationMesh room = Room();
  for (bool turns : {true, false}) {
    Agent agent;
    agent.turns = turns;
    agent.PlaceAt({1, 3});
    agent.SetHeading(90);
    agent.SetDestination(room, {1, 6});
    float largest = 0;
    while (!agent.HasArrived()) {
      float before = agent.Heading();
      agent.Advance(1 / 60.f);
      largest = std::max(largest, std::abs(std::remainder(agent.Heading() - before, 360.f)));
    }
    CHECK(largest < 25);  // degrees in a frame
    CHECK(std::abs(agent.Heading()) == doctest::Approx(turns ? 80 : 90).epsilon(0.01));
    CHECK((agent.Heading() < 0) == turns);  // came from the left, leaves to the left
  }
}
