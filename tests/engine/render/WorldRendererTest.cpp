#include <set>

#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/render/GraphicsDevice.h"
#include "engine/render/LevelPicture.h"
#include "engine/render/WorldRenderer.h"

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
  ModelLibrary library;
  LoadModels(library);
  for (const char* level : {"bamboo-garden", "cake-days", "ferry-canteen", "hilltop-hotel", "night-market",
                            "pier-cafe", "pizza-mill", "taco-terrace", "treasure-pier"}) {
    LevelPicture picture(library, level, {540, 960});
    device->BeginFrame();
    picture.Draw(renderer);
    Image image = device->ReadPixels();
    KeepPicture(image, level);
    CHECK_MESSAGE(CountColours(image) > 2000, level);
  }
  CHECK(complaints == 0);
}
