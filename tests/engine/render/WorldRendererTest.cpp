#include <set>

#include <doctest/doctest.h>

#include "KeepPicture.h"
#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/content/Content.h"
#include "engine/objects/Scene.h"
#include "engine/render/GraphicsDevice.h"
#include "engine/render/Stage.h"
#include "engine/render/WorldRenderer.h"
#include "engine/tasks/Loop.h"
#include "level/LevelScene.h"

static size_t CountColours(const Image& image) {
  std::set<std::array<uint8_t, 3>> colours;
  for (size_t i = 0; i < image.pixels.size(); i += 4)
    colours.insert({image.pixels[i], image.pixels[i + 1], image.pixels[i + 2]});
  return colours.size();
}

TEST_CASE("every level shows itself without a complaint") {
  Run run;
  int complaints = 0;
  Log::Listen([&](const LogEntry& entry) { complaints += entry.level >= LogEntry::Error; });
  auto device = GraphicsDevice::Open({.width = 540, .height = 960, .offscreen = true});
  REQUIRE(device);
  WorldRenderer renderer;
  auto& content = Content::Get();
  ModelLibrary::Get().LoadAll(content);
  for (std::string level :
       {"bamboo-garden", "cake-days", "canoe-club", "ferry-canteen", "frozen-brook", "hilltop-hotel",
        "moon-lagoon", "night-market", "pier-cafe", "pizza-mill", "sleigh-inn", "starlight-lodge",
        "taco-terrace", "treasure-pier", "volcano-grill"}) {
    auto& place = Scene::Get().Root().AddChild(level);
    auto& scene = place.Add<LevelScene>();
    scene.Show(content.Load<LevelPlan>("Levels/" + level + ".prefab"));
    Loop::Frame(0.1);
    device->BeginFrame();
    Stage::Get().Draw(renderer, {540, 960});
    Image image = device->ReadPixels();
    KeepPicture(image, level);
    CHECK_MESSAGE(CountColours(image) > 2000, level);
    place.Destroy();
    Loop::Frame(0.1);
  }
  CHECK(complaints == 0);
}

TEST_CASE("what never moves casts the same shadows as everything else, wherever the view goes") {
  Run run;
  auto device = GraphicsDevice::Open({.width = 100, .height = 100, .offscreen = true, .samples = 0});
  REQUIRE(device);
  WorldRenderer renderer;
  ModelLibrary library;
  REQUIRE(library.Load(R"({"scale": 1, "colours": {}, "models": {
                           "floor": {"parts": [{"box": [20, 1, 20], "at": [0, -1, 0], "colour": "#ffffff"}]},
                           "block": {"parts": [{"box": [1, 2, 1], "colour": "#ff0000"}]}}})",
                       "blocks"));
  auto draw = [&](float x, bool isStill, int blocks) {
    device->BeginFrame();
    renderer.Begin();
    renderer.Draw(library.Make("floor"));
    for (int i = 0; i < blocks; ++i) {
      auto block = library.Make("block");
      block.place.origin = {float(3 * i), 0, 0};
      block.isStill = isStill && i < 2;
      renderer.Draw(block);
    }
    WorldView view;
    view.camera = Camera::LookingAt({x, 0, 0}, 50, 0, 14);
    view.camera.fieldOfView = 40;
    view.camera.screen = {100, 100};
    view.light = library.UsualLight();
    renderer.Render(view);
    return device->ReadPixels().pixels;
  };
  CHECK(draw(0, false, 0) != draw(0, false, 1));
  for (auto [x, blocks] : {std::pair{0.f, 3}, {0.f, 3}, {2.f, 3}, {0.f, 3}, {0.f, 1}, {0.f, 0}}) {
    auto expected = draw(x, false, blocks);
    CHECK(draw(x, true, blocks) == expected);
    CHECK(draw(x, true, blocks) == expected);
  }
}
