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
  std::shared_ptr<const AnimatorPlan> people =
      Run::Get<Content>().Load<AnimatorPlan>("animations/people.motion");

  World() { library.LoadAll(Run::Get<Content>()); }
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
    ModelInstance dish = library.Make("dishRamen");
    int hand = carrier.GetModel()->FindPart("dish");
    dish.place = carrier.PlaceOf(hand) * Transform::Of({}, {}, {.33f, .33f, .33f});
    return dish;
  }
};

}  // namespace

TEST_CASE("feet stay where they stand while a person walks") {
  constexpr float kSpeed = 2.8f, kSole = -.3f;  // tiles
  for (float haste : {1.f, 1.7f}) {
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
    CHECK(steps == int(std::lround(2.25f * haste / .42f)));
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

// PICTURES=/tmp draws a strip of each: from the front and from the side.
TEST_CASE("the game's flags and triggers play the clips that they mean") {
  struct Case {
    std::string_view clip, model;
    float seconds;
    std::vector<std::string_view> flags;
    size_t layer = 0;
  };
  constexpr int kFrames = 9;
  World world;
  auto device = GraphicsDevice::Open({.width = 1440, .height = 600, .offscreen = true});
  REQUIRE(device);
  WorldRenderer renderer;
  WorldView view;
  view.camera = Camera::LookingAt(Vector3{0, .5f, 1.3f} * world.library.Scale(), 30, 0, 60);
  view.camera.screen = {1440, 600};
  view.camera.height = 3.75f * world.library.Scale();
  view.light = world.library.UsualLight();
  view.background = world.library.FindColour("grass");

  for (auto& [clip, model, seconds, flags, layer] : {
           Case{"idle", "person.crowd", 2.4f, {}},
           {"walk", "person.crowd", .42f, {"Speed"}},
           {"carry", "waiter.crowd", .42f, {"Speed", "Tray"}, 1},
           {"cook", "chef.crowd", .9f, {"Cooking"}},
           {"sit", "person.crowd", 2.6f, {"sit"}},
           {"eat", "person.crowd", 1.1f, {"sit", "Eat"}, 1},
           {"wait", "person.crowd", 3.2f, {"Wait"}},
           {"sleep", "waiter.crowd", 3.2f, {"Sleep"}},
           {"wave", "person.crowd", 1.1f, {"Wave"}, 1},
           {"happy", "person.crowd", .75f, {"Happy"}},
           {"cheer", "person.crowd", .75f, {"sit", "Happy"}, 1},
           {"invite", "investor.crowd", 3, {"Down"}, 1},
       }) {
    renderer.Begin();
    for (int side = 0; side < 2; ++side) {
      auto& person = world.Add(model, {}, side ? 90 : 0);
      auto& animator = person.GetAnimator();
      Loop::Frame(.5);
      for (auto flag : flags) {
        if (flag == "Speed") {
          animator.SetFloat(flag, 2.8f * world.library.Scale());
        } else if (flag == "Wave" || flag == "Happy") {
          animator.SetTrigger(flag);
        } else {
          animator.SetBool(flag, true);
        }
      }
      Loop::Frame(0);
      CHECK(animator.ClipName(layer) == clip);
      for (int i = 0; i < kFrames; ++i) {
        ModelInstance shown = person.Instance();
        shown.place.origin = Vector3{float(i) - 4, 0, float(side) * 2.6f} * world.library.Scale();
        renderer.Draw(shown);
        if (clip == "carry") renderer.Draw(world.DishOf(shown));
        Loop::Frame(seconds / (kFrames - 1));
      }
      person.Owner().Destroy();
    }
    device->BeginFrame();
    renderer.Render(view);
    KeepPicture(device->ReadPixels(), fmt::format("people-{}", clip));
  }
}
