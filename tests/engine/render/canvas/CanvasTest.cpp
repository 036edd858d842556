#include <doctest/doctest.h>

#include "engine/render/canvas/Canvas.h"

namespace {

struct Drawing {
  SpriteAtlas atlas;
  Fonts fonts{atlas};
  Canvas canvas{atlas, fonts};
  Sprite icon = {.image = Image(64, 64), .size = {64, 64}};

  Drawing() { canvas.Begin({540, 960}, .5f); }

  const CanvasVertex& Corner(size_t i) { return canvas.Shown().vertices[canvas.Shown().indices[i]]; }
  float Area() {  // in pixels
    float area = 0;
    for (size_t i = 0; i < canvas.Shown().indices.size(); i += 3) {
      Vector2 a = Corner(i).at, b = Corner(i + 1).at - a, c = Corner(i + 2).at - a;
      area += std::abs(b.x * c.y - b.y * c.x) / 2;
    }
    return area;
  }
  Rectangle Bounds() {
    Vector2 from{9999, 9999}, to{-9999, -9999};
    for (const CanvasVertex& vertex : canvas.Shown().vertices) {
      from = {std::min(from.x, vertex.at.x), std::min(from.y, vertex.at.y)};
      to = {std::max(to.x, vertex.at.x), std::max(to.y, vertex.at.y)};
    }
    return {from.x, from.y, to.x - from.x, to.y - from.y};
  }
};

constexpr Colour kWhite{};

}  // namespace

TEST_CASE_FIXTURE(Drawing, "sprites, areas and texts share one batch; a texture of its own needs another") {
  canvas.DrawRectangle({0, 0, 1080, 1920}, {0, 0, 0, .5f});
  canvas.DrawSprite(icon, {0, 0, 64, 64});
  canvas.DrawText(fonts.ShapeText("Shop", {.outline = 5}), {0, 0, 500, 60});
  CHECK(canvas.Shown().batches.size() == 1);
  canvas.DrawTexture(7, {0, 0, 100, 100});
  canvas.DrawSprite(icon, {0, 0, 64, 64});
  REQUIRE(canvas.Shown().batches.size() == 3);
  CHECK(canvas.Shown().batches[1].texture == 7);
  CHECK(canvas.Shown().batches[1].count == 6);
}

TEST_CASE_FIXTURE(Drawing, "the state moves, scales and fades what is drawn, until it is restored") {
  canvas.Save();
  canvas.Move({100, 200});
  canvas.Scale({2, 2});
  canvas.Fade(.5f);
  canvas.Tint({1, 0, 0, 1});
  canvas.DrawRectangle({10, 10, 20, 30}, kWhite);
  CHECK(Bounds() == Rectangle{60, 110, 20, 30});
  CHECK(canvas.Shown().vertices[0].colour == std::array<uint8_t, 4>{128, 0, 0, 128});
  canvas.Restore();
  canvas.DrawRectangle({0, 0, 2, 2}, kWhite);
  CHECK(canvas.Shown().vertices.back().at == Vector2{0, 1});
  CHECK(canvas.Shown().vertices.back().colour == std::array<uint8_t, 4>{255, 255, 255, 255});
}

TEST_CASE_FIXTURE(Drawing, "a clip cuts the picture along with its box") {
  canvas.Clip({0, 0, 50, 1000});
  canvas.Clip({0, 0, 1000, 100});
  canvas.DrawTexture(7, {0, 0, 200, 200});
  CHECK(Bounds() == Rectangle{0, 0, 25, 50});
  CHECK(canvas.Shown().vertices[2].uv == Vector2{.25f, .5f});
  canvas.DrawRectangle({60, 0, 50, 50}, kWhite);
  CHECK(canvas.Shown().vertices.size() == 4);
}

TEST_CASE_FIXTURE(Drawing, "a clip under a turned parent cuts along its turned edges") {
  canvas.Move({400, 400});
  canvas.Turn(30);
  canvas.Clip({-50, -20, 100, 40});
  canvas.DrawRectangle({-500, -500, 1000, 1000}, kWhite);
  CHECK(Area() == doctest::Approx(50 * 20));
  canvas.Turn(45);  // what turns inside of it is cut all the same
  canvas.DrawRectangle({-500, -500, 1000, 1000}, kWhite);
  CHECK(Area() == doctest::Approx(2 * 50 * 20));
}

TEST_CASE_FIXTURE(Drawing, "a filling shows its share of the picture") {
  auto share = [&](SpriteStyle::Filling filling, float fill) {
    canvas.Begin({1000, 1000}, 1);
    canvas.DrawTexture(7, {100, 100, 200, 200}, {.filling = filling, .fill = fill});
    return Area() / (200 * 200);
  };
  for (float fill : {0.f, .1f, .25f, .4f, .5f, .6f, .75f, .9f, 1.f}) {
    CAPTURE(fill);
    CHECK(share(SpriteStyle::FromLeft, fill) == doctest::Approx(fill));
    CHECK(share(SpriteStyle::FromBottom, fill) == doctest::Approx(fill));
  }
  // Slices overlap by half a pixel.
  for (auto [fill, expected] :
       {std::pair{.125f, .125f}, {.25f, .25f}, {.5f, .5f}, {.75f, .75f}, {.875f, .875f}})
    CHECK(share(SpriteStyle::Clockwise, fill) == doctest::Approx(expected).epsilon(.03));
  share(SpriteStyle::Clockwise, .25f);
  CHECK(Bounds().Centre().x > 245);  // the upper right quarter comes first
  CHECK(Bounds().Centre().y < 155);
}

TEST_CASE_FIXTURE(Drawing, "a stretched sprite keeps its edges, with their art outside of the box") {
  canvas.Begin({1000, 1000}, 1);
  Sprite sheet = {.image = Image(60, 60), .size = {60, 60}, .slice = {20, 20, 20, 20}, .bleed = {5, 5, 5, 5}};
  canvas.DrawSprite(sheet, {100, 100, 400, 300});
  REQUIRE(canvas.Shown().vertices.size() == 9 * 4);
  CHECK(Bounds() == Rectangle{94.5f, 94.5f, 411, 311});  // and half a pixel for smooth edges
  CHECK(canvas.Shown().vertices[2].at == Vector2{115, 115});

  canvas.Begin({1000, 1000}, 1);
  canvas.DrawSprite(sheet, {100, 100, 10, 10});  // too small for its edges: they shrink
  CHECK(canvas.Shown().vertices[2].at == Vector2{105, 105});
}

TEST_CASE_FIXTURE(Drawing, "the canvas knows where nothing shines through") {
  Sprite sheet = {.image = Image(60, 60),
                  .size = {60, 60},
                  .slice = {20, 20, 20, 20},
                  .bleed = {5, 5, 5, 5},
                  .solid = {15, 15, 15, 15}};
  auto coveredAfter = [&](const std::function<void()>& change, const SpriteStyle& style = {}) {
    canvas.Begin({1000, 1000}, 1);
    canvas.DrawSprite(icon, {0, 0, 64, 64});
    change();
    canvas.DrawSprite(sheet, {100, 100, 400, 300}, style);
    return canvas.Covered();
  };
  CHECK(coveredAfter([] {}) == Rectangle{110, 110, 380, 280});
  CHECK(coveredAfter([&] { canvas.Clip({0, 0, 300, 1000}); }) == Rectangle{110, 110, 190, 280});
  CHECK(coveredAfter([] {}, {.tint = {1, 1, 1, .9f}}) == Rectangle{});
  CHECK(coveredAfter([] {}, {.filling = SpriteStyle::FromLeft, .fill = .5f}) == Rectangle{});
  CHECK(coveredAfter([&] { canvas.Turn(5); }) == Rectangle{});
  CHECK(coveredAfter([&] { canvas.BeginGroup(.5f); }) == Rectangle{});
  canvas.EndGroup();

  CHECK(coveredAfter([&] { canvas.Scale({10, 10}), canvas.Move({-120, -120}); }) ==
        Rectangle{0, 0, 1000, 1000});
  CHECK(canvas.Shown().vertices.size() == 4);  // only the sheet's middle: the icon is below it
}

TEST_CASE_FIXTURE(Drawing, "the middle of an awning repeats a whole number of times") {
  Sprite awning = {.image = Image(90, 30), .size = {90, 30}, .slice = {30, 10, 30, 10}, .tileX = true};
  for (auto [width, times] : {std::pair{90, 1}, {200, 5}, {100, 1}, {110, 2}}) {
    canvas.Begin({1000, 1000}, 1);
    canvas.DrawSprite(awning, {0, 0, float(width), 30});
    CAPTURE(width);
    CHECK(canvas.Shown().vertices.size() == 3 * (2 + times) * 4);
  }
}

TEST_CASE_FIXTURE(Drawing, "a ring fills clockwise in its own colour") {
  canvas.Begin({1000, 1000}, 1);
  auto area = [&](float fill) {
    canvas.Begin({1000, 1000}, 1);
    canvas.DrawArc({{200, 200}, 80, 100}, fill, kWhite);
    return Area();
  };
  float ring = 3.14159f * (100 * 100 - 80 * 80);
  CHECK(area(1) == doctest::Approx(ring).epsilon(.06));  // its edges fade over a pixel
  CHECK(area(.25f) == doctest::Approx(ring / 4).epsilon(.1));
  CHECK(Bounds().x > 197);
  CHECK(area(0) == 0);
}

TEST_CASE_FIXTURE(Drawing, "outlines lie below all letters, and each line is aligned in its box") {
  canvas.Begin({1000, 1000}, 1);
  canvas.DrawText(fonts.ShapeText("lll", {.size = 40, .colour = kWhite, .outline = 4}), {0, 0, 400, 100},
                  {1, .5f});
  REQUIRE(canvas.Shown().vertices.size() == 3 * 3 * 4);
  for (size_t i = 0; i < canvas.Shown().vertices.size(); ++i)
    CHECK(canvas.Shown().vertices[i].colour[0] == (i < 24 ? 0 : 255));
  CHECK(Bounds().Right() == doctest::Approx(400).epsilon(.02));
  CHECK(Bounds().Centre().y == doctest::Approx(50).epsilon(.05));
}
