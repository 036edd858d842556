#include <doctest/doctest.h>

#include "engine/base/Run.h"
#include "engine/input/Finger.h"
#include "engine/objects/Scene.h"
#include "engine/render/CameraView.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/CameraSizeController.h"
#include "engine/ui/FollowsWorld.h"
#include "engine/ui/SafeArea.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"
#include "engine/ui/TopAdaptiveSafeArea.h"

TEST_CASE("every screen shows at least 1080 x 1920 units") {
  Run run;
  auto& screen = ScreenRoot::Get();
  struct Row {
    Vector2 pixels, units;
  };
  for (auto [pixels, units] :
       {Row{{540, 960}, {1080, 1920}}, {{540, 1200}, {1080, 2400}}, {{768, 1024}, {1440, 1920}}}) {
    screen.SetWindow(pixels);
    Loop::Frame(0.01);
    CHECK((screen.Size() - units).Length() < .01f);
  }
}

TEST_CASE("a window that shrinks to nothing leaves the interface as it was") {
  Run run;
  auto& screen = ScreenRoot::Get();
  screen.SetWindow({540, 960});
  screen.SetWindow({0, 0});
  Loop::Frame(0.01);
  CHECK(screen.Size() == Vector2{1080, 1920});
}

TEST_CASE("a finger reaches things in the level, but not through an element") {
  Run run;
  auto& screen = ScreenRoot::Get();
  screen.SetWindow({540, 960});
  auto& eye = Scene::Get().Root().AddChild("camera");
  eye.SetPosition({0, 0, 10});
  eye.Add<CameraView>();
  auto& plate = Scene::Get().Root().AddChild("plate");
  plate.Add<Collider>().box = {{-1, -1, -1}, {1, 1, 1}};
  int taps = 0;
  auto subscription = Touchable::Of(plate).clicked.Subscribe([&](const Touch&) { ++taps; });
  Finger().Tap({270, 480});
  Finger().Tap({10, 10});
  CHECK(taps == 1);
  CHECK(screen.HitLevel({270, 480})->point.z == doctest::Approx(1));

  auto& bubble = screen.AddChild<Element>("bubble");
  bubble.ChangeLayout().size = {kFill, kFill};
  bubble.catchesTouches = true;
  Loop::Frame(0.01);
  Finger().Tap({270, 480});
  CHECK(taps == 1);
}

TEST_CASE(
    "the HUD keeps inside the safe area and the middle of a wide window; its dock reaches the lower edge") {
  Run run;
  auto& screen = ScreenRoot::Get();
  auto& hud = screen.AddChild<Element>("hud");
  hud.ChangeLayout().size = {kFill, kFill};
  hud.Add<SafeArea>();
  auto& dock = hud.AddChild<Element>("dock");
  dock.ChangeLayout() = {.size = {kFill, 100}, .isAnchored = true, .at = {.5f, 1}, .pivot = {.5f, 1}};
  dock.Add<SafeArea>().reachesDown = true;

  screen.SetWindow({540, 1200}, {.left = 0, .top = 50, .right = 0, .bottom = 20});
  Loop::Frame(0.01);
  Loop::Frame(0.01);
  CHECK(hud.Place() == Vector2{0, 100});
  CHECK(hud.Size() == Vector2{1080, 2260});
  CHECK(dock.Size().y == 140);
  CHECK(dock.ToCanvas({0, 140}).y == 2400);

  screen.SetWindow({1920, 960});
  Loop::Frame(0.01);
  Loop::Frame(0.01);
  CHECK(hud.Place() == Vector2{1200, 0});
  CHECK(hud.Size() == Vector2{1440, 1920});
}

TEST_CASE("a panel keeps below the camera hole, or as far from the top as it asks") {
  Run run;
  auto& screen = ScreenRoot::Get();
  Templates::Get().Add("panel", R"(
box #panel
  TopAdaptiveSafeArea safeAreaPanel=#panel isCheckTop=yes minTopOffset=30
)");
  auto& panel = *Templates::Get().Create("panel", screen);
  for (float hole : {50.f, 10.f}) {
    screen.SetWindow({540, 1200}, {.left = 0, .top = hole, .right = 0, .bottom = 20});
    Loop::Frame(0.01);
    Loop::Frame(0.01);
    float top = 2 * std::max(hole, 30.f);
    CHECK(panel.Place() == Vector2{0, top});
    CHECK(panel.Size() == Vector2{1080, 2400 - top});
  }
  panel.Find<TopAdaptiveSafeArea>()->isCheckBottom = true;
  Loop::Frame(0.01);
  CHECK(panel.Size().y == 2300);
}

TEST_CASE("a camera sees the same width on narrow screens and enough height on wide ones") {
  Run run;
  auto& object = Scene::Get().Root().AddChild("camera");
  auto& camera = object.Add<CameraView>();
  ScreenRoot::Get().SetWindow({900, 1950});
  object.Add<CameraSizeController>();
  CHECK(camera.height == doctest::Approx(2 * 12.1875));
  Loop::Frame(0.01);
  ScreenRoot::Get().SetWindow({1950, 900});
  Loop::Frame(0.01);
  CHECK(camera.height == 11);
}

TEST_CASE("a bubble stays over a guest that walks and a camera that scrolls") {
  Run run;
  auto& screen = ScreenRoot::Get();
  screen.SetWindow({540, 960});
  auto& eye = Scene::Get().Root().AddChild("camera");
  eye.SetPosition({0, 10, 10});
  eye.SetTurn(Quaternion::About({1, 0, 0}, -45));
  auto& view = eye.Add<CameraView>();
  auto& guest = Scene::Get().Root().AddChild("guest");
  auto& layer = screen.AddChild<Element>("layer");
  layer.ChangeLayout().size = {kFill, kFill};
  auto& bubble = layer.AddChild<Element>("bubble");
  bubble.ChangeLayout() = {.size = {100, 60}, .shift = {70, 70}, .pivot = {.5f, 1}};
  bubble.SetPosition({0, -6, 0});  // a motion of its own
  auto& follows = bubble.Add<FollowsWorld>();
  follows.target = &guest;
  follows.point = {0, 2, 0};
  for (float x : {0.f, 3.f}) {
    guest.SetPosition({x, 0, 0});
    eye.SetPosition({0, 10, 10 + x});
    Loop::Frame(0.01);
    Vector3 head = view.ToCamera({540, 960}).ToScreen({x, 2, 0});
    Vector2 tip = bubble.ToCanvas({50, 60});
    CHECK(tip.x == doctest::Approx(2 * head.x));
    CHECK(tip.y == doctest::Approx(2 * head.y - 6));
  }
}
