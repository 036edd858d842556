#include <doctest/doctest.h>

#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Scene.h"
#include "engine/tasks/Loop.h"

namespace {

// A corridor, and people in the middle of it.
struct Corridor {
  Run run;
  float width;
  std::vector<Ref<SceneObject>> people;

  Corridor(float width, std::vector<float> places, const std::string& surface = "floor") : width(width) {
    const FloorPlan plan{.floors = {{0, 0, 16, width}}};
    Navigation::Get().surfaces.insert_or_assign(surface, NavigationMesh(plan, {1, 0}));
    for (float x : places) {
      people.push_back(&Scene::Get().Root().AddChild("person"));
      people.back()->SetPosition({x, 0, width / 2});
      people.back()->Add<NavigationAgent>().surface = surface;
    }
  }
  NavigationAgent& Agent(size_t i) { return *people[i]->Find<NavigationAgent>(); }
  void Send(size_t i, float x) { Agent(i).SetDestination({x, 0, width / 2}); }
  float Distance(size_t a, size_t b) { return (people[a]->Position() - people[b]->Position()).Length(); }
  // Answers how near two of them came.
  float Walk(double frame) {
    float nearest = 16;
    for (double time = 0; time < 9; time += frame) {
      Loop::Frame(frame);
      for (size_t a = 0; a < people.size(); ++a)
        for (size_t b = 0; b < a; ++b) nearest = std::min(nearest, Distance(a, b));
    }
    return nearest;
  }
};

}  // namespace

TEST_CASE("people go round each other and round who stands, and arrive exactly") {
  struct Row {
    float width, least, most;
    const char* surface = "floor";
  };
  // In the narrow one nobody can get past, and nobody is blocked for good either.
  for (auto [width, least, most, surface] : {Row{3, 0.65f, 2}, Row{0.2f, 0, 0.4f}, Row{3, 0, 0.3f, "lane"}}) {
    for (double frame : {1 / 60., 1 / 20., 0.1}) {
      CAPTURE(width);
      CAPTURE(surface);
      CAPTURE(frame);
      Corridor corridor(width, {1, 15, 8}, surface);
      corridor.Send(0, 15);
      corridor.Send(1, 1);
      const float nearest = corridor.Walk(frame);
      CHECK(nearest >= least);
      CHECK(nearest <= most);
      CHECK(corridor.people[0]->Position() == Vector3{15, 0, width / 2});
      CHECK(corridor.people[1]->Position() == Vector3{1, 0, width / 2});
    }
  }
}

TEST_CASE("whoever rises lets others pass first") {
  Corridor corridor(1, {1, 6});
  corridor.people[1]->SetPosition({6, 0, 1.8f});  // on a chair beside the way
  corridor.Send(0, 15);
  for (int i = 0; i < 54; ++i) Loop::Frame(1 / 60.);
  corridor.Send(1, 1);
  Loop::Frame(0.1);
  CHECK(corridor.people[1]->Position() == Vector3{6, 0, 1.8f});
  CHECK(corridor.Walk(1 / 60.) > 0.65f);
  CHECK(corridor.people[1]->Position() == Vector3{1, 0, 0.5f});
}

TEST_CASE("two who go to the same place take turns; who stays there doesn't block it for good") {
  for (bool leaves : {true, false}) {
    CAPTURE(leaves);
    Corridor corridor(3, {1, 8});
    corridor.Send(0, 8);
    for (int i = 0; i < 200; ++i) Loop::Frame(1 / 60.);
    CHECK(corridor.Distance(0, 1) > 0.65f);
    if (leaves) corridor.Send(1, 15);
    CHECK((corridor.Walk(1 / 60.) > 0.65f) == leaves);
    CHECK(corridor.people[0]->Position() == Vector3{8, 0, 1.5f});
  }
}

TEST_CASE("a scene object walks over its surface, and others may move it while its agent stands") {
  Run run;
  const FloorPlan plan{.floors = {{0, 0, 10, 10}}, .height = 0.5f};
  Navigation::Get().surfaces.insert_or_assign("floor", NavigationMesh(plan, {1, 1}));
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
