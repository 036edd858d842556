#include <doctest/doctest.h>

#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Scene.h"
#include "engine/tasks/Loop.h"

TEST_CASE("a scene object walks over its surface, and others may move it while its agent stands") {
  Run run;
  const FloorPlan plan{.floors = {{0, 0, 10, 10}}, .height = 0.5f};
  Run::Get<Navigation>().surfaces.insert_or_assign("floor", NavigationMesh(plan, {1, 1}));
  auto& walker = Scene::Get().Root().AddChild("walker");
  walker.SetPosition({1, 0, 1});
  auto& agent = walker.Add<NavigationAgent>();
  const auto walk = [&] {
    for (int i = 0; i < 300 && !agent.HasArrived(); ++i) Loop::Frame(0.05);
  };

  agent.SetDestination({8, 0, 1});
  walk();
  CHECK(walker.WorldPosition() == Vector3{8, 0.5f, 1});
  CHECK((walker.Turn() * Vector3{0, 0, 1}).x > 0.99f);

  walker.SetTurn({});
  walker.SetPosition({5, 0, 5});
  Loop::Frame(0.05);
  CHECK(walker.Turn() == Quaternion{});
  agent.SetDestination({5, 0, 20});
  CHECK(agent.RemainingDistance() == 5);
  CHECK(agent.Destination() == Vector3{5, 0.5f, 10});

  agent.SetEnabled(false);  // such as to ride in a cart
  walker.SetPosition({2, 1, 2});
  Loop::Frame(0.05);
  agent.SetEnabled(true);
  Loop::Frame(0.05);
  CHECK(agent.HasArrived());
  CHECK(walker.WorldPosition() == Vector3{2, 1, 2});
}
