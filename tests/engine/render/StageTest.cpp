#include <doctest/doctest.h>

#include "engine/audio/Sound.h"
#include "engine/objects/Scene.h"
#include "engine/render/CameraView.h"
#include "engine/render/Collider.h"
#include "engine/render/GraphicsDevice.h"
#include "engine/render/ModelLibrary.h"
#include "engine/render/ModelView.h"
#include "engine/render/ParentConstraint.h"
#include "engine/render/ParticleDestroyer.h"
#include "engine/render/PlayParticlesOnEvent.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Stage.h"
#include "engine/tasks/Loop.h"

namespace {

struct Theatre {
  Run run;

  Theatre() {
    ModelLibrary::Get().Load(R"({
      "models": {
        "block": [{"box": [2, 2, 2], "steps": 0}],
        "pole": [{"box": [1, 1, 1], "steps": 0}, {"name": "top", "at": [0, 3, 0]}]},
      "effects": {"spray": {"model": "block", "burst": 3, "rate": 10, "seconds": 0.5, "life": 1, "speed": 1}}})",
                             "test.json");
    Stage::Get().light.sky = Stage::Get().light.ground = {1, 1, 1};
  }
  ModelView& Add(std::string_view model, Vector3 at, Colour tint = {}) {
    auto& object = Scene::Get().Root().AddChild("thing");
    object.SetPosition(at);
    auto& view = object.Add<ModelView>();
    view.Show(ModelLibrary::Get().Make(model));
    view.Instance().SetColour("tint", tint);
    return view;
  }
  CameraView& AddCamera(Vector3 at) {
    auto& object = Scene::Get().Root().AddChild("camera");
    object.SetPosition(at);
    return object.Add<CameraView>();
  }
};

struct Target {
  virtual ~Target() = default;
};
struct Bell : Component, Target {};

}  // namespace

TEST_CASE("the main camera fills the window, and a second one a transparent texture") {
  Theatre theatre;
  auto device = GraphicsDevice::Open({.width = 40, .height = 80, .offscreen = true});
  REQUIRE(device);
  WorldRenderer renderer;
  theatre.Add("block", {0, -1, 0}, {1, 0, 0});
  theatre.Add("block", {1000, 0, 0}, {0, 0, 1});
  theatre.AddCamera({0, 0, 20});
  auto picture = std::make_shared<RenderTexture>(64, 64);
  auto& twin = theatre.AddCamera({1000, 0, 20});
  twin.height = 4;
  twin.SetTarget(picture);

  Loop::Frame(.1);
  device->BeginFrame();
  Stage::Get().Draw(renderer, {40, 80});
  Image window = device->ReadPixels(), texture = picture->ReadPixels();
  CHECK(window.At(20, 40)[0] == 255);
  CHECK(window.At(20, 40)[2] == 0);
  CHECK(window.At(2, 2)[0] == 0);
  CHECK(texture.At(32, 16)[2] == 255);  // the upper half: the block stands on the camera's height
  CHECK(texture.At(32, 16)[3] == 255);
  CHECK(texture.At(32, 48)[3] == 0);

  device->BeginFrame();  // the interface will cover the upper half
  Stage::Get().DrawWindow(renderer, {40, 80}, {0, 0, 40, 40});
  window = device->ReadPixels();
  CHECK(window.At(20, 36)[0] == 0);
  CHECK(window.At(20, 43)[0] == 255);
}

TEST_CASE("sounds are heard from where the main camera looks") {
  Theatre theatre;
  auto& camera = theatre.AddCamera({0, 50, 50});
  camera.Owner().SetTurn(Quaternion::About({1, 0, 0}, -45));
  Loop::Frame(.1);
  auto clip = std::make_shared<AudioClip>("hum", Samples{{std::vector<float>(44100, .5f)}});
  auto loudness = [&](Vector3 place) {
    auto& sound = Sound::Get();
    auto voice = sound.Play(clip, {.place = place});
    std::vector<float> heard(2000);
    sound.Render(heard);
    sound.Stop(voice, 0);
    sound.Pass(1);
    return heard.back();
  };
  CHECK(loudness({0, 0, 0}) == doctest::Approx(.5));
  CHECK(loudness({0, 50, 50}) == 0);
}

TEST_CASE("objects follow the parts of a model and the objects of their constraint") {
  Theatre theatre;
  auto& pole = theatre.Add("pole", {5, 0, 0});
  auto& flag = pole.ObjectAt("top").AddChild("flag");
  auto& between = Scene::Get().Root().AddChild("between");
  auto& constraint = between.Add<ParentConstraint>();
  constraint.AddSource(pole.ObjectAt("top"));
  constraint.AddSource(theatre.Add("block", {1, 3, 0}).Owner(), 0);
  Loop::Frame(.1);
  CHECK((flag.WorldPosition() - Vector3{5, 3, 0}).Length() < 1e-4f);
  CHECK((between.WorldPosition() - Vector3{5, 3, 0}).Length() < 1e-4f);

  pole.Owner().SetTurn(Quaternion::About({0, 0, 1}, 90));
  constraint.sources[1].weight = 1;
  Loop::Frame(.1);
  CHECK((flag.WorldPosition() - Vector3{2, 0, 0}).Length() < 1e-4f);
  CHECK((between.WorldPosition() - Vector3{1.5f, 1.5f, 0}).Length() < 1e-4f);
}

TEST_CASE("a ray finds the nearest active collider and the components of its object") {
  Theatre theatre;
  auto &low = theatre.Add("block", {}).Owner(), &high = theatre.Add("block", {0, 5, 0}).Owner();
  low.Add<Collider>();
  low.Add<Bell>();
  low.Add<Bell>();
  high.Add<Collider>();
  Ray down{{0, 20, 0}, {0, -1, 0}};
  CHECK(&Collider::Find(down)->collider->Owner() == &high);
  high.Find<Collider>()->givesWay = true;
  CHECK(&Collider::Find(down)->collider->Owner() == &low);
  high.SetActive(false);
  auto hit = Collider::Find(down);
  REQUIRE(hit);
  CHECK(hit->point.y == doctest::Approx(2));
  CHECK(hit->All<Target>().size() == 2);
  low.Find<Collider>()->SetEnabled(false);
  CHECK_FALSE(Collider::Find(down));
}

TEST_CASE("an effect bursts, streams for its time and takes its object along in the end") {
  Theatre theatre;
  auto& object = Scene::Get().Root().AddChild("spray");
  Ref<SceneObject> alive = &object;
  auto& effect = object.Add<ParticleEffect>();
  effect.Use(ModelLibrary::Get().FindEffect("spray"));
  effect.destroysObject = true;
  Loop::Frame(.1);
  CHECK(alive);
  effect.Play();
  for (int i = 0; i < 12; ++i) Loop::Frame(.1);
  CHECK(effect.IsAlive());  // the last piece began after half a second
  for (int i = 0; i < 5; ++i) Loop::Frame(.1);
  CHECK_FALSE(alive);
}

TEST_CASE("an animation starts and stops effects, and one that is over can take its object along") {
  Theatre theatre;
  std::vector<Ref<ParticleEffect>> effects;
  for (int i = 0; i < 2; ++i) {
    effects.push_back(&Scene::Get().Root().AddChild("spray").Add<ParticleEffect>());
    effects[i]->Use(ModelLibrary::Get().FindEffect("spray"));
  }
  auto& figure = Scene::Get().Root().AddChild("figure");
  figure.Add<PlayParticlesOnEvent>().particleSystems = effects;
  FindOperation(figure, "PlayParticles")({});
  CHECK(effects[0]->IsAlive());
  effects[0]->Owner().Add<ParticleDestroyer>();
  for (int i = 0; i < 10; ++i) Loop::Frame(.1);
  CHECK(effects[0]);
  Loop::Frame(.1);
  CHECK_FALSE(effects[0]);
  CHECK(effects[1]->IsAlive());

  FindOperation(figure, "PlayParticles")({});
  FindOperation(figure, "StopParticles")({});
  Loop::Frame(1);
  CHECK_FALSE(effects[1]->IsAlive());
}

TEST_CASE("a point on the screen and one in the world lead to each other") {
  for (float fieldOfView : {0.f, 40.f}) {
    CAPTURE(fieldOfView);
    Camera camera = Camera::LookingAt({1, 0, -2}, 55, 20, 30);
    camera.fieldOfView = fieldOfView;
    Vector3 middle = camera.ToScreen({1, 0, -2});
    CHECK(middle.x == doctest::Approx(270));
    CHECK(middle.y == doctest::Approx(480));
    CHECK(middle.z == doctest::Approx(30));
    Ray ray = camera.RayThrough({100, 200});
    Vector3 back = camera.ToScreen(ray.origin + ray.direction * 25);
    CHECK(back.x == doctest::Approx(100).epsilon(.001));
    CHECK(back.y == doctest::Approx(200).epsilon(.001));
  }
}
