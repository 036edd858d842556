#include <doctest/doctest.h>

#include "engine/base/Run.h"
#include "engine/render/Gl.h"
#include "engine/render/GraphicsDevice.h"

TEST_CASE("an offscreen device draws, and its picture survives a PNG file") {
  Run run;
  auto device = GraphicsDevice::Open({.width = 40, .height = 30, .offscreen = true});
  REQUIRE(device);
  device->BeginFrame();
  glClearColor(1, 0, 0, 1);
  glClear(GL_COLOR_BUFFER_BIT);
  glEnable(GL_SCISSOR_TEST);
  glScissor(0, 20, 40, 10);  // the upper third
  glClearColor(0, 0, 1, 1);
  glClear(GL_COLOR_BUFFER_BIT);
  glDisable(GL_SCISSOR_TEST);
  CHECK(IsGlFine("clearing"));

  Image read = Image::FromPng(device->ReadPixels().ToPng());
  REQUIRE(read.width == 40);
  REQUIRE(read.height == 30);
  CHECK(read.At(20, 5)[2] == 255);
  CHECK(read.At(20, 25)[0] == 255);
  CHECK(read.At(20, 25)[3] == 255);
}

TEST_CASE("bytes that are no PNG make an empty image") {
  Run run;
  CHECK(Image::FromPng("no picture").IsEmpty());
}
