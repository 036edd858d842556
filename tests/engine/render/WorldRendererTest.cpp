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
#include "main/FirstGuests.h"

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
  auto& content = Run::Get<Content>();
  ModelLibrary::Get().LoadAll(content);
  for (std::string level : {"bamboo-garden", "cake-days", "ferry-canteen", "hilltop-hotel", "night-market",
                            "pier-cafe", "pizza-mill", "taco-terrace", "treasure-pier"}) {
    auto& place = Scene::Get().Root().AddChild(level);
    auto& scene = place.Add<LevelScene>();
    scene.Show(content.Load<LevelPlan>("Levels/" + level + ".prefab"));
    place.Add<FirstGuests>().Begin(scene);
    for (int i = 0; i < 100; ++i) Loop::Frame(0.1);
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
