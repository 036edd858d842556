#include <doctest/doctest.h>

#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/render/GraphicsDevice.h"
#include "engine/render/LevelPicture.h"
#include "engine/render/WorldRenderer.h"

TEST_CASE("every level shows itself without a complaint") {
  Run run;
  int complaints = 0;
  Log::Listen([&](const LogEntry& entry) { complaints += entry.level == LogEntry::Error; });
  auto device = GraphicsDevice::Open({.width = 540, .height = 960, .offscreen = true});
  REQUIRE(device);
  WorldRenderer renderer;
  ModelLibrary library;
  LoadModels(library);
  for (const char* level : {"bamboo-garden", "cake-days", "ferry-canteen", "hilltop-hotel", "night-market",
                            "pier-cafe", "pizza-mill", "taco-terrace", "treasure-pier"}) {
    LevelPicture picture(library, level, {540, 960});
    picture.Draw(renderer);
    KeepPicture(device->ReadPixels(), level);
  }
  CHECK(complaints == 0);
}
