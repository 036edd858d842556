#include <doctest/doctest.h>

#include "engine/base/Geometry.h"
#include "engine/render/canvas/DistanceImage.h"

// The share of each pixel that a disc covers, from 16 x 16 points.
static std::vector<uint8_t> PaintDisc(int size, Vector2 centre, float radius) {
  std::vector<uint8_t> coverage(size_t(size) * size);
  for (int i = 0; i < size * size; ++i) {
    int inside = 0;
    for (int k = 0; k < 256; ++k) {
      Vector2 point{float(i % size) + (float(k % 16) - 7.5f) / 16,
                    float(i / size) + (float(k / 16) - 7.5f) / 16};
      inside += (point - centre).Length() < radius;
    }
    coverage[i] = uint8_t(std::min(255, inside));
  }
  return coverage;
}

TEST_CASE("a distance image tells how far each pixel is from a shape's edge") {
  constexpr int kSize = 24, kSpread = 10;
  Vector2 centre{11.3f, 11.8f};
  Image image = MakeDistanceImage(PaintDisc(kSize, centre, 9), kSize, kSize, kSpread);
  REQUIRE(image.width == kSize + 2 * kSpread);
  float worst = 0;
  for (int y = 1; y + 1 < image.height; ++y)
    for (int x = 1; x + 1 < image.width; ++x) {
      float expected = 9 - (Vector2{float(x - kSpread), float(y - kSpread)} - centre).Length();
      float found = (float(image.At(x, y)[3]) / 255 - .5f) * 2 * kSpread;
      worst = std::max(worst, std::abs(found - std::clamp(expected, -10.f, 10.f)));
    }
  CHECK(worst < .15f);
}

TEST_CASE("an edge between a full and an empty pixel lies between them") {
  std::vector<uint8_t> coverage(8 * 8, 255);
  Image image = MakeDistanceImage(coverage, 8, 8, 4);
  auto distance = [&](int x) { return (float(image.At(x, 8)[3]) / 255 - .5f) * 8; };
  CHECK(distance(4) == doctest::Approx(.5f).epsilon(.05));
  CHECK(distance(3) == doctest::Approx(-.5f).epsilon(.05));
  CHECK(distance(1) == doctest::Approx(-2.5f).epsilon(.05));
}
