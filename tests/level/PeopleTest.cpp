#include <doctest/doctest.h>
#include <fmt/format.h>

#include "KeepPicture.h"
#include "engine/animation/Figure.h"
#include "engine/content/Content.h"
#include "engine/objects/Scene.h"
#include "engine/render/GraphicsDevice.h"
#include "engine/render/ModelLibrary.h"
#include "engine/render/WorldRenderer.h"
#include "engine/tasks/Loop.h"

namespace {

struct World {
  Run run;
  ModelLibrary library;
  std::shared_ptr<const AnimatorPlan> people = Content::Get().Load<AnimatorPlan>("animations/people.motion");

  World() { library.LoadAll(Content::Get()); }
  Figure& Add(std::string_view model, Vector3 at, float turn = 0) {
    auto& object = Scene::Get().Root().AddChild("person");
    object.SetPosition(at * library.Scale());
    object.SetTurn(Quaternion::About({0, 1, 0}, turn));
    auto& figure = object.Add<Figure>();
    figure.Show(library.Make(model));
    figure.Use(people);
    return figure;
  }
  ModelInstance DishOf(const ModelInstance& carrier) {
    ModelInstance dish = library.Make("servedRamen");
    dish.place = carrier.PlaceOf(carrier.GetModel()->FindPart("dish"));
    return dish;
  }
};

}  // namespace

TEST_CASE("feet stay where they stand while a person walks") {
  constexpr float kSpeed = 2.8f, kSole = -.3f;  // tiles
  // Who is slow takes steps of half the length.
  for (auto [haste, stepsEach] : {std::pair{1.f, 1}, {1.7f, 1}, {.5f, 2}}) {
    CAPTURE(haste);
    World world;
    float scale = world.library.Scale();
    auto& person = world.Add("person.crowd", {});
    person.GetAnimator().SetFloat("Speed", kSpeed * scale * haste);
    int steps = 0;
    bool wasDown = true;
    float at = 0;
    for (int i = 0; i < 500; ++i) {
      person.Owner().SetPosition(person.Owner().Position() + Vector3{0, 0, kSpeed * scale * haste * .005f});
      Loop::Frame(.005);
      int shin = person.Instance().GetModel()->FindPart("lowerLegLeft");
      Vector3 sole = person.Instance().PlaceOf(shin) * Vector3{0, kSole * scale, 0} * (1 / scale);
      CHECK(sole.y > -.01f);
      bool isDown = sole.y < .01f;
      if (i < 50) continue;  // it began to walk
      if (isDown && !wasDown) {
        ++steps;
        at = sole.z;
      }
      if (isDown && steps > 0) CHECK(std::abs(sole.z - at) < .03f);
      wasDown = isDown;
    }
    CHECK(std::abs(float(steps) - 2.25f * haste * float(stepsEach) / .42f) < 1);
  }
}

TEST_CASE("whoever wasn't looked at for a while moves like the others") {
  World world;
  auto &watched = world.Add("person.crowd", {}), &unseen = world.Add("person.crowd", {2, 0, 0});
  auto ShinOf = [](Figure& person) {
    auto& shown = person.Instance();
    return shown.parts[size_t(shown.GetModel()->FindPart("lowerLegLeft"))].turn;
  };
  for (float speed : {4.2f, 2.f}) {
    for (auto* person : {&watched, &unseen}) person->GetAnimator().SetFloat("Speed", speed);
    for (int i = 0; i < 30; ++i) {
      Loop::Frame(1 / 60.);
      ShinOf(watched);
    }
    CHECK(ShinOf(unseen) == ShinOf(watched));
    CHECK(ShinOf(unseen) != Quaternion{});
  }
}

TEST_CASE("a person goes on in other clothes") {
  World world;
  auto& person = world.Add("chef.crowd", {});
  person.GetAnimator().SetFloat("Speed", 4.2f);
  Loop::Frame(.2);
  person.Show(world.library.Make("bowl"));  // has none of the parts
  person.Owner().SetActive(false);
  person.Owner().SetActive(true);
  person.Show(world.library.Make("investor.crowd"));
  Loop::Frame(.2);
  auto& shown = person.Instance();
  int leg = shown.GetModel()->FindPart("upperLegLeft");
  CHECK(person.GetAnimator().ClipName() == "walk");
  CHECK(shown.parts[size_t(leg)].turn != shown.GetModel()->rest[size_t(leg)].turn);
  CHECK(shown.parts[size_t(shown.GetModel()->FindPart("tool"))].scale.x == 0);  // only in use
}

TEST_CASE("heads turn to the viewer, and a dish goes with its carrier") {
  World world;
  auto FaceOf = [](Figure& person) {
    return person.Instance().PlaceOf(person.Instance().GetModel()->FindPart("head")).z.Normalized();
  };
  auto &facing = world.Add("waiter.crowd", {}), &leaving = world.Add("waiter.crowd", {2, 0, 0}, 180),
       &passing = world.Add("waiter.crowd", {4, 0, 0}, 90);
  auto& dish = facing.ObjectAt("dish").AddChild("dish").Add<Figure>();
  dish.Show(world.library.Make("dishRamen"));
  Loop::Frame(.1);
  CHECK(FaceOf(facing).y > .4f);
  CHECK(std::abs(FaceOf(leaving).y) < .1f);
  CHECK(FaceOf(passing).z > .5f);
  CHECK(dish.Instance().place.origin.x == doctest::Approx(.45f * world.library.Scale()).epsilon(.1));

  facing.Owner().SetPosition({0, 0, 9});
  Loop::Frame(.1);
  CHECK(dish.Instance().place.origin.z > 8.9f);
}

// PICTURES=/tmp draws a strip of each as the game's camera sees it: from the front, the side and behind.
TEST_CASE("the game's flags and triggers play the clips that they mean") {
  struct Case {
    std::string_view clip, model;
    std::vector<std::pair<std::string_view, float>> flags;
    std::string_view trigger = "";
    size_t layer = 0;
  };
  constexpr int kFrames = 10, kSides = 3;
  constexpr float kStep = .05f, kWide = 1.2f, kDeep = 1.9f;
  World world;
  float scale = world.library.Scale();
  auto device = GraphicsDevice::Open({.width = 1728, .height = 860, .offscreen = true});
  REQUIRE(device);
  WorldRenderer renderer;
  WorldView view;
  view.camera = Camera::LookingAt(Vector3{0, .4f, kDeep} * scale, 55, 0, 60);
  view.camera.screen = {1728, 860};
  view.camera.height = 860 / 144.f * scale;
  view.light = world.library.UsualLight();
  view.background = world.library.FindColour("grass");

  for (auto& [clip, model, flags, trigger, layer] : {
           Case{"idle", "person.crowd", {}},
           {"walk", "person.crowd", {{"Speed", 2.8f * scale}}},
           {"stroll", "person.crowd", {{"Speed", 1.4f * scale}}},
           {"carry", "waiter.crowd", {{"Tray", 1}}, "", 1},
           {"hug", "person.crowd", {{"Tray", 1}, {"TrayAnimationId", 1}}, "", 1},
           {"order", "waiter.crowd", {}, "Order", 1},
           {"cook", "chef.crowd", {{"Cooking", 1}}},
           {"flip", "chef.crowd", {{"Cooking", 1}, {"CookingAnimationId", 1}}},
           {"chop", "chef.crowd", {{"Cooking", 1}, {"CookingAnimationId", 2}}},
           {"shake", "chef.crowd", {{"Cooking", 1}, {"CookingAnimationId", 3}}},
           {"bake", "chef.crowd", {{"Cooking", 1}, {"CookingAnimationId", 4}}},
           {"sprinkle", "chef.crowd", {{"Cooking", 1}, {"CookingAnimationId", 5}}},
           {"sit", "person.crowd", {{"sit", 1}}},
           {"stool", "person.crowd", {{"stool", 1}}},
           {"drive", "person.crowd", {{"Drive", 1}}},
           {"ride", "chef.crowd", {{"Ride", 1}}},
           {"eat", "person.crowd", {{"sit", 1}, {"Eat", 1}}, "", 1},
           {"pay", "person.crowd", {}, "Pay", 1},
           {"wait", "person.crowd", {{"Wait", 1}}},
           {"sleep", "waiter.crowd", {{"Sleep", 1}}},
           {"wave", "person.crowd", {}, "Wave", 1},
           {"happy", "person.crowd", {}, "Happy"},
           {"cheer", "person.crowd", {{"sit", 1}}, "Happy", 1},
           {"arrive", "chef.crowd", {}, "Arrive"},
           {"giggle", "chef.crowd", {}, "Click"},
           {"invite", "investor.crowd", {{"Down", 1}}, "", 1},
       }) {
    renderer.Begin();
    for (int side = 0; side < kSides; ++side) {
      auto& person = world.Add(model, {}, float(side) * 90);
      auto& animator = person.GetAnimator();
      for (auto& [name, value] : flags)
        value == 1 ? animator.SetBool(name, true) : animator.SetFloat(name, value);
      Loop::Frame(0);
      Loop::Frame(1.5);  // what begins it is over
      if (!trigger.empty()) animator.SetTrigger(trigger);
      Loop::Frame(0);
      CHECK(animator.ClipName(layer) == clip);
      for (int i = 0; i < kFrames; ++i) {
        ModelInstance shown = person.Instance();
        shown.place.origin =
            Vector3{(float(i) - (kFrames - 1) / 2.f) * kWide, 0, float(side) * kDeep} * scale;
        renderer.Draw(shown);
        if (clip == "carry" || clip == "hug") renderer.Draw(world.DishOf(shown));
        Loop::Frame(kStep);
      }
      person.Owner().Destroy();
    }
    device->BeginFrame();
    renderer.Render(view);
    KeepPicture(device->ReadPixels(), fmt::format("people-{}", clip));
  }
}
