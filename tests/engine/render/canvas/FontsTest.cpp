#include <doctest/doctest.h>

#include "engine/render/canvas/Fonts.h"

namespace {

struct FontsFixture {
  SpriteAtlas atlas;
  SpriteRef gem = std::make_shared<Sprite>(Sprite{.image = Image(8, 8), .size = {80, 40}});
  Fonts fonts{atlas, [this](std::string_view name) { return name == "gem" ? gem : nullptr; }};
  TextStyle style{.size = 40};

  float Width(std::string_view text) { return fonts.MeasureWidth(text, style); }
  TextLayout Shape(std::string_view text, const TextRoom& room = {}) {
    return fonts.ShapeText(text, style, room);
  }
  size_t CountLines(std::string_view text, float width) { return Shape(text, {.width = width}).lines.size(); }
};

}  // namespace

TEST_CASE_FIXTURE(FontsFixture, "a text shrinks to its least size, then breaks at spaces") {
  const char* text = "Upgrade the kitchen";
  float width = Width(text);
  CHECK(Shape(text).size == Vector2{width, 40});
  CHECK(Shape(text, {.width = width * 1.1f}).scale == 1);

  TextLayout shrunk = Shape(text, {.width = width * .8f});
  CHECK(shrunk.lines.size() == 1);
  CHECK(shrunk.size.x == doctest::Approx(width * .8f));

  TextLayout broken = Shape(text, {.width = width * .7f});
  CHECK(broken.lines.size() == 2);
  CHECK(broken.scale == 1);
  CHECK(broken.size.y == doctest::Approx(40 * 2.3f));
  CHECK(Shape(text, {.width = width * .7f, .height = 70}).size.y <= 70);

  CHECK(Shape(text, {.width = width * .4f, .breaks = false}).lines.size() == 1);
  CHECK(Shape("one\ntwo\n\nfour").lines.size() == 4);
}

TEST_CASE_FIXTURE(FontsFixture, "a word wider than the box is broken in the end, so that all of it shows") {
  TextLayout layout = Shape("Hottentottenstottertrottel", {.width = 200});
  CHECK(layout.lines.size() > 1);
  CHECK(layout.size.x <= 200);
  CHECK(layout.letters.size() == 26);
}

TEST_CASE_FIXTURE(FontsFixture,
                  "Chinese and Japanese break anywhere but before closing marks, Korean at spaces") {
  float letter = Width("海");
  CHECK(CountLines("欢迎来到我们的餐厅", letter * 3.5f) == 3);
  TextLayout closed = Shape("海海海。", {.width = letter * 3.1f, .least = 1});
  REQUIRE(closed.lines.size() == 2);
  CHECK(closed.lines[0] == doctest::Approx(letter * 2));
  CHECK(CountLines("アップグレード", letter * 5) == 1);
  TextLayout korean = Shape("레스토랑에 오신 것을", {.width = Width("레스토랑에 오"), .least = 1});
  CHECK(korean.lines[0] == doctest::Approx(Width("레스토랑에")));
}

TEST_CASE_FIXTURE(FontsFixture, "pairs of letters stand closer") {
  CHECK(Width("To") < Width("T") + Width("o") - 1);
}

TEST_CASE_FIXTURE(FontsFixture, "tags change the letters between them; others are shown") {
  TextLayout layout = Shape("a<color=#ff0000>b<size=80>c</size></color><s>de</s><sprite=gem>");
  REQUIRE(layout.letters.size() == 5);
  CHECK_FALSE(layout.letters[0].colour);
  CHECK(layout.letters[1].colour == Colour{1, 0, 0, 1});
  CHECK(layout.letters[2].size == 80);
  CHECK(layout.letters[3].size == 40);
  REQUIRE(layout.strokes.size() == 1);
  CHECK(layout.strokes[0].box.width == doctest::Approx(Width("de")));
  REQUIRE(layout.pictures.size() == 1);
  CHECK(layout.pictures[0].box.width == 2 * layout.pictures[0].box.height);

  for (auto* text :
       {"<i>x</i>", "a < b > c", "<color=red>", "<color=#12345>", "<>", "</b>", "<size=big>", "<b", "5 <3"}) {
    size_t count = 0;
    for (const char* c = text; *c; ++c) count += *c != ' ';
    CAPTURE(text);
    CHECK(Shape(text).letters.size() == count);
  }
  style.isRich = false;  // a player's name
  CHECK(Shape("<b>x</b>").letters.size() == 8);
}
