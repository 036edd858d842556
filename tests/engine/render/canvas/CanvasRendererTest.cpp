#include <doctest/doctest.h>

#include "engine/render/GraphicsDevice.h"
#include "engine/render/canvas/CanvasRenderer.h"

namespace {

struct Window {
  std::unique_ptr<GraphicsDevice> device;
  SpriteAtlas atlas;
  Fonts fonts{atlas};
  Canvas canvas{atlas, fonts};
  CanvasRenderer renderer;

  explicit Window(int samples = 0)
      : device(GraphicsDevice::Open({.width = 100, .height = 100, .offscreen = true, .samples = samples})) {}

  void Begin(float pixelsPerUnit) {
    device->BeginFrame();
    canvas.Begin({100, 100}, pixelsPerUnit);
    canvas.DrawRectangle({0, 0, 1000, 1000}, {0, 0, 0, 1});
  }
  Image Finish() {
    renderer.Draw(canvas);
    CHECK(IsGlFine("drawing the canvas"));
    return device->ReadPixels();
  }
};

Image Striped(int size) {  // one white pixel, one black
  Image image(size, size);
  for (size_t i = 0; i < image.pixels.size(); ++i) image.pixels[i] = i % 4 == 3 || i / 4 % 2 == 0 ? 255 : 0;
  return image;
}

}  // namespace

TEST_CASE_FIXTURE(Window,
                  "a picture that is shrunk shows the mean of its pixels, and nothing beside itself") {
  Sprite stripes = {.image = Striped(64), .size = {64, 64}},
         neighbour = {.image = Striped(64), .size = {64, 64}};
  for (float scale : {.5f, .25f, .125f}) {
    Begin(scale);
    canvas.DrawSprite(neighbour, {600, 0, 64, 64});
    canvas.DrawSprite(stripes, {80, 80, 64, 64});
    Image picture = Finish();
    int middle = int(112 * scale);
    CAPTURE(scale);
    CHECK(picture.At(middle, middle)[0] == doctest::Approx(128).epsilon(.05));
    CHECK(picture.At(int(80 * scale) - 2, middle)[0] == 0);
    CHECK(picture.At(int(144 * scale) + 2, middle)[0] == 0);
  }
}

TEST_CASE_FIXTURE(Window, "a picture comes in the smallest size that looks sharp, and larger when it must") {
  std::vector<Image> sizes;
  for (int length : {256, 128, 64, 32}) {  // each with its own brightness
    std::ranges::fill(sizes.emplace_back(length, length).pixels, uint8_t(length - 1));
    for (size_t i = 3; i < sizes.back().pixels.size(); i += 4) sizes.back().pixels[i] = 255;
  }
  Sprite sprite = {.image = ImageSizes(ImageSizes::Pack(sizes)), .size = {128, 128}};
  for (auto [length, brightness] : {std::pair{30.f, 31}, {60.f, 63}, {30.f, 63}, {300.f, 255}, {30.f, 255}}) {
    Begin(1);
    canvas.DrawSprite(sprite, {0, 0, length, length});
    CHECK(Finish().At(15, 15)[0] == brightness);
  }
}

TEST_CASE("a straight line in a picture is straight on screens that smooth their edges") {
  Window window(4);
  Image halves(20, 20);
  for (size_t i = 0; i < halves.pixels.size(); ++i) halves.pixels[i] = i % 4 == 3 || i < 800 ? 255 : 0;
  Sprite sprite = {.image = halves, .size = {20, 20}};
  window.Begin(1);
  window.canvas.DrawSprite(sprite, {3.3f, 5.2f, 90, 19});
  Image picture = window.Finish();
  for (int y = 8; y < 22; ++y) {
    for (int x = 9; x < 88; ++x) REQUIRE(picture.At(x, y)[0] == picture.At(8, y)[0]);
  }
}

TEST_CASE_FIXTURE(Window, "nothing of a picture that has gone shows beside the next one in its room") {
  Image white(2000, 2000);
  std::ranges::fill(white.pixels, 255);
  auto old = std::make_unique<Sprite>(Sprite{.image = white, .size = {100, 100}});
  Begin(1);
  canvas.DrawSprite(*old, {0, 0, 100, 100});
  Finish();
  old.reset();
  Sprite clear = {.image = Image(64, 64), .size = {64, 64}};
  for (float scale : {1.f, .25f}) {
    Begin(scale);
    canvas.DrawSprite(clear, {20, 20, 64, 64});
    Image picture = Finish();
    for (int y = 0; y < 100; ++y) {
      for (int x = 0; x < 100; ++x) REQUIRE(picture.At(x, y)[0] == 0);
    }
  }
}

TEST_CASE_FIXTURE(Window,
                  "letters show their colour inside, their outline around them, and nothing farther out") {
  Begin(1);
  canvas.DrawText(
      fonts.ShapeText("I", {.size = 80, .colour = {1, 0, 0, 1}, .outline = 6, .outlineColour = {0, 0, 1, 1}}),
      {0, 0, 100, 100}, {.5f, .5f});
  Image picture = Finish();
  const uint8_t* row = picture.At(0, 50);
  int red = 0, blue = 0;
  for (int x = 0; x < 100; ++x) red += row[x * 4], blue += row[x * 4 + 2];
  CHECK(row[50 * 4] == 255);
  CHECK(blue / 255. == doctest::Approx(12).epsilon(.1));  // both sides
  CHECK(red / 255. > 8);
  CHECK(row[20 * 4 + 2] == 0);
}

TEST_CASE_FIXTURE(Window, "an outline wider than a letter can have stays round") {
  Begin(1);
  canvas.DrawText(fonts.ShapeText("I", {.size = 40, .outline = 40, .outlineColour = {1, 1, 1, 1}}),
                  {0, 0, 100, 100}, {.5f, .5f});
  Image picture = Finish();
  CHECK(picture.At(50, 28)[0] == 255);
  CHECK(picture.At(36, 25)[0] == 0);
}

TEST_CASE_FIXTURE(Window, "grey pictures keep their brightness, and new pages the pictures of the old") {
  Image image(8, 8);
  for (size_t i = 0; i < image.pixels.size(); ++i) image.pixels[i] = i % 4 == 2 ? 0 : 255;
  Sprite yellow = {.image = image, .size = {50, 50}};
  Sprite large = {.image = Image(2030, 2030), .size = {1, 1}};
  for (int pages : {1, 2}) {
    Begin(1);
    canvas.DrawSprite(yellow, {0, 0, 50, 50});
    canvas.DrawSprite(yellow, {50, 0, 50, 50}, {.grey = 1});
    if (pages == 2) canvas.DrawSprite(large, {0, 90, 1, 1});
    Image picture = Finish();
    CHECK(atlas.PageCount() == pages);
    CHECK(std::equal(picture.At(25, 25), picture.At(26, 25), std::array{255, 255, 0, 255}.begin()));
    const uint8_t* grey = picture.At(75, 25);
    CHECK(grey[0] == grey[2]);
    CHECK(grey[0] > 200);
  }
}

TEST_CASE_FIXTURE(Window, "a group fades as one picture, also where groups lie over one another") {
  Begin(1);
  for (Colour upper : {Colour{1, 0, 0, 1}, Colour{0, 1, 0, 1}}) {
    canvas.BeginGroup(.5f);
    canvas.DrawRectangle({20, 20, 60, 60}, {0, 0, 1, 1});
    canvas.DrawRectangle({40, 40, 20, 20}, upper);
    canvas.EndGroup();
  }
  Image picture = Finish();
  auto Shows = [&](int at, int red, int green, int blue) {
    const uint8_t* pixel = picture.At(at, at);
    return std::abs(pixel[0] - red) < 3 && std::abs(pixel[1] - green) < 3 && std::abs(pixel[2] - blue) < 3;
  };
  CHECK(Shows(10, 0, 0, 0));
  CHECK(Shows(30, 0, 0, 192));
  CHECK(Shows(50, 64, 128, 0));
}
