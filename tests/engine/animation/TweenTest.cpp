#include <doctest/doctest.h>
#include <fmt/format.h>

#include "engine/animation/Tween.h"
#include "engine/objects/Scene.h"
#include "engine/tasks/Loop.h"

namespace {

struct World {
  Run run;
  Ref<SceneObject> owner = &Scene::Get().Root().AddChild("owner");
  float x = 0, y = 0;
  std::string story;

  void Tell(const char* word) { story += fmt::format("{}@{:.2f} ", word, x); }
};

void Pass(double seconds, double frame) {
  for (; seconds > 1e-6; seconds -= frame) Loop::Frame(std::min(seconds, frame));
}

}  // namespace

TEST_CASE("steps keep their moments whatever the frames' length") {
  for (double frame : {.01, .3, 1.}) {
    CAPTURE(frame);
    World world;
    Tween(world.owner.Get())
        .To(&world.x, 10, 1, Ease::Linear)
        .At(.25f)
        .Call([&] { world.Tell("quarter"); })
        .Call([&] { world.Tell("end"); })
        .Together()
        .To(&world.y, 5, .5f, Ease::Linear)
        .Wait(.2f)
        .To(&world.x, 0, 1, Ease::Linear)
        .Call([&] {
          world.Tell("back");
          Tween(world.owner.Get())
              .To(&world.y, 0, 1, Ease::Linear);  // begins then, not when the frame is over
        });
    Pass(2.2, frame);
    CHECK(world.x == doctest::Approx(5).epsilon(.001));
    CHECK(world.y == 5);
    Pass(1, frame);
    CHECK(world.x == 0);
    CHECK(world.y == doctest::Approx(2.5).epsilon(.001));
    CHECK(world.story == "quarter@2.50 end@10.00 back@0.00 ");
  }
}

TEST_CASE("tweens repeat, also back and forth") {
  for (double frame : {.05, .5}) {
    CAPTURE(frame);
    World world;
    int calls = 0, ends = 0;
    Tween(world.owner.Get()).To(&world.x, 1, 1, Ease::Linear).Call([&] { ++calls; }).Repeat(3).OnEnd([&] {
      ++ends;
    });
    auto swing = Tween(world.owner.Get());
    swing.To(&world.y, 1, 1, Ease::Linear).To(&world.y, 3, 1, Ease::Linear).BackAndForth();
    Pass(1.5, frame);
    CHECK(world.x == doctest::Approx(.5));
    CHECK(world.y == doctest::Approx(2));
    Pass(1.5, frame);
    CHECK(calls == 3);
    CHECK(ends == 1);
    CHECK(world.y == doctest::Approx(1));
    Pass(1.5, frame);
    CHECK(world.y == doctest::Approx(.5));
    CHECK(calls == 3);
    swing.Stop();
    Pass(1, frame);
    CHECK(world.y == doctest::Approx(.5));
  }
}

TEST_CASE("a tween ends with its owner, or is stopped or finished before its time") {
  World world;
  auto* badge = &world.owner->AddChild("badge");
  auto Begin = [&](SceneObject* owner) {
    world.x = 0;
    return Tween(owner).To(&world.x, 1, 1, Ease::Linear).Call([&] { world.Tell("called"); }).OnEnd([&] {
      world.Tell("ended");
    });
  };
  Begin(badge);
  Pass(.5, .1);
  badge->Destroy();
  Pass(1, .1);
  CHECK(world.x == doctest::Approx(.6));  // the frame in which it goes is its last
  CHECK(world.story == "");

  auto stopped = Begin(world.owner.Get());
  Pass(.5, .1);
  stopped.Stop();
  CHECK_FALSE(stopped.IsRunning());
  Pass(1, .1);
  CHECK(world.x == doctest::Approx(.5));
  CHECK(world.story == "");

  auto finished = Begin(world.owner.Get());
  finished.Finish();
  CHECK(world.x == 1);
  finished.Finish();
  CHECK(world.story == "called@1.00 ended@1.00 ");
  Tween().Stop();
}

TEST_CASE("routines wait for a tween and go on at its end") {
  World world;
  Routines routines;
  routines.Start([&]() -> Routine<> {
    auto* owner = world.owner.Get();
    co_await Tween(owner).Scale(*owner, 0, .3f, Ease::InBack);
    world.Tell("small");
    co_await Tween(owner)
        .Move(*owner, {1, 2, 3}, .5f)
        .Together()
        .Turn(*owner, Quaternion::Euler({0, 90, 0}), .5f);
    world.Tell("there");
    co_await Tween();
    world.Tell("over");
  });
  Pass(.1, .1);
  CHECK(world.owner->Scale().x > 1);  // it swells before it shrinks
  Pass(.71, .71);
  CHECK(world.story == "small@0.00 there@0.00 over@0.00 ");
  CHECK(world.owner->Scale().x == 0);
  CHECK(world.owner->Position() == Vector3{1, 2, 3});
  CHECK((world.owner->Turn() * Vector3{0, 0, 1}).x == doctest::Approx(1));
}

TEST_CASE("in real time a tween goes on while the game is paused") {
  World world;
  Tween(world.owner.Get()).To(&world.x, 1, 1, Ease::Linear);
  Tween(world.owner.Get()).To(&world.y, 1, 1, Ease::Linear).InRealTime();
  Time::SetScale(0);
  Pass(.5, .1);
  CHECK(world.x == 0);
  CHECK(world.y == doctest::Approx(.5));
}
