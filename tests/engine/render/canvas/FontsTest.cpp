#include <doctest/doctest.h>

#include "engine/render/canvas/Fonts.h"

struct FontsFixture {
  SpriteAtlas atlas;
  Fonts fonts{atlas};
  TextStyle style{.size = 40};

  TextLayout Shape(std::string_view text, const TextRoom& room = {}) {
    return fonts.ShapeText(text, style, room);
  }
  size_t CountLines(std::string_view text, const TextRoom& room) { return Shape(text, room).lines.size(); }
};

TEST_CASE_FIXTURE(FontsFixture, "a text shrinks to its least size, then breaks at spaces") {
  const char* text = "Upgrade the kitchen";
  float width = fonts.MeasureWidth(text, style);
  CHECK(Shape(text).size == Vector2{width, 40});
  CHECK(Shape(text, {.width = width * 1.1f}).scale == 1);

  TextLayout shrunk = Shape(text, {.width = width * .8f});
  CHECK(shrunk.lines.size() == 1);
  CHECK(shrunk.size.x == doctest::Approx(width * .8f));

  TextLayout broken = Shape(text, {.width = width * .7f});
  CHECK(broken.lines.size() == 2);
  CHECK(broken.scale == 1);
  CHECK(broken.size.y == doctest::Approx(40 * 2.3f));

  CHECK(CountLines(text, {.width = width * .4f, .breaks = false}) == 1);
}
