#include <doctest/doctest.h>

#include "engine/objects/Scene.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/Element.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Paintbox.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Text.h"

namespace {

// Shows nothing and wants room: words of this length, which break when the width is too small.
class Words : public Graphic {
 public:
  float length = 0;
  std::optional<float> Measure(int axis) override {
    if (axis == 0) return length;
    return 10 * std::ceil(length / ElementOf(*this).Size().x);
  }
  bool CanShrink() const override { return true; }
};

struct Window {
  Run run;
  Element& screen = Scene::Get().Root().AddChild<Element>("screen");

  Window() {
    screen.SetWidth(200);
    screen.SetHeight(400);
  }
  static Element& Add(Element& parent, Layout layout) {
    auto& element = parent.AddChild<Element>("element");
    element.ChangeLayout() = layout;
    return element;
  }
  static Element& AddWords(Element& parent, float length) {
    auto& element = parent.AddChild<Element>("words");
    element.Add<Words>().length = length;
    return element;
  }
};

Rectangle Box(const Element& element) {
  return {element.Place().x, element.Place().y, element.Size().x, element.Size().y};
}

}  // namespace

TEST_CASE("a row shares its room among its children") {
  Window window;
  auto& row = Window::Add(
      window.screen,
      {.flow = Layout::Row, .size = {kFill, 50}, .pad = {10, 0, 10, 0}, .gap = 5, .align = {0, .5f}});
  auto& first = Window::Add(row, {.size = {30, 20}});
  auto& filling = Window::Add(row, {.size = {kFill, kFill}});
  auto& anchored =
      Window::Add(row, {.size = {20, 20}, .isAnchored = true, .at = {1, 0}, .pivot = {.5f, .5f}});
  auto& last = Window::Add(row, {.size = {40, 10}});
  Loop::Frame(0.01);
  CHECK(Box(row) == Rectangle{0, 0, 200, 50});
  CHECK(Box(first) == Rectangle{10, 15, 30, 20});
  CHECK(Box(filling) == Rectangle{45, 0, 100, 50});
  CHECK(Box(last) == Rectangle{150, 20, 40, 10});
  CHECK(Box(anchored) == Rectangle{190, -10, 20, 20});

  first.Destroy();  // what is being destroyed takes no room, nor what is hidden
  last.SetActive(false);
  row.Rebuild();
  CHECK(Box(filling) == Rectangle{10, 0, 180, 50});
}

TEST_CASE("an anchored element can reach to its parent's edge") {
  Window window;
  auto& sheet = Window::Add(window.screen, {.size = {150, Length::ToEdge(60)},
                                            .shift = {0, 100},
                                            .isAnchored = true,
                                            .at = {.5f, 0},
                                            .pivot = {.5f, 0}});
  Loop::Frame(0.01);
  CHECK(Box(sheet) == Rectangle{25, 100, 150, 360});
  window.screen.SetHeight(500);
  Loop::Frame(0.01);
  CHECK(Box(sheet) == Rectangle{25, 100, 150, 460});
}

TEST_CASE("a column is as high as its broken texts") {
  Window window;
  auto& column = Window::Add(window.screen, {.flow = Layout::Column, .size = {100, kFit}, .gap = 5});
  auto& group = Window::Add(column, {.flow = Layout::Row, .fillsColumn = true});
  auto& words = Window::AddWords(column, 250);
  Window::AddWords(group, 60);
  Loop::Frame(0.01);
  CHECK(Box(group) == Rectangle{0, 0, 100, 10});
  CHECK(Box(words) == Rectangle{0, 15, 100, 30});
  CHECK(column.Size().y == 45);

  words.Find<Words>()->length = 90;
  words.ContentChanged();
  CHECK(column.Size().y == 45);  // until the frame's layout step
  Loop::Frame(0.01);
  CHECK(column.Size().y == 25);
}

TEST_CASE("texts are written anew in another language") {
  Run run;
  auto& screen = ScreenRoot::Get();
  auto firstLetter = [&] {
    Loop::Frame(0.01);
    return screen.Paint().Shown().vertices.at(0).uv;
  };
  auto addName = [&]() -> Element& {
    auto& element = screen.AddChild<Element>("name");
    element.Add<Text>().SetText("直");
    return element;
  };
  auto& name = addName();
  screen.SetLanguage("ja");
  Vector2 japanese = firstLetter();
  screen.SetLanguage("zh-Hant");
  Vector2 chinese = firstLetter();
  CHECK(chinese != japanese);
  name.Destroy();
  addName();
  CHECK(firstLetter() == chinese);
}

TEST_CASE("a grid has equal cells") {
  Window window;
  auto& grid =
      Window::Add(window.screen, {.flow = Layout::Grid, .size = {110, kFit}, .gap = 10, .across = 2});
  Element* cells[3];
  for (int i = 0; i < 3; ++i) cells[i] = &Window::Add(grid, {.size = {10, 20.f + float(i)}});
  Loop::Frame(0.01);
  CHECK(Box(*cells[1]) == Rectangle{60, 0, 50, 22});
  CHECK(Box(*cells[2]) == Rectangle{0, 32, 50, 22});
  CHECK(grid.Size().y == 54);
  grid.ChangeLayout().align.x = .5f;
  Loop::Frame(0.01);
  CHECK(Box(*cells[1]) == Rectangle{60, 0, 50, 22});
  CHECK(Box(*cells[2]) == Rectangle{30, 32, 50, 22});
}

TEST_CASE("a change in one bubble leaves the others alone") {
  Window window;
  auto& layer = Window::Add(window.screen, {.size = {kFill, kFill}, .align = {.5f, .5f}});
  auto& still = Window::Add(layer, {.flow = Layout::Row});
  auto& changing = Window::Add(layer, {.flow = Layout::Row});
  auto& stillWords = Window::AddWords(still, 40);
  auto& words = Window::AddWords(changing, 40);
  Loop::Frame(0.01);
  CHECK(Box(changing) == Rectangle{80, 195, 40, 10});

  stillWords.Find<Words>()->length = 60;  // nobody says so: only a needless layout would see it
  words.Find<Words>()->length = 80;
  words.ContentChanged();
  Loop::Frame(0.01);
  CHECK(Box(changing) == Rectangle{60, 195, 80, 10});
  CHECK(still.Size().x == 40);
}

TEST_CASE("what has changed while it was being hidden is right when it is shown again") {
  Window window;
  auto& box = Window::Add(window.screen, {.size = {kFill, kFill}});
  auto& note = Window::Add(box, {.size = {30, 20}, .isAnchored = true, .at = {.5f, 0}, .pivot = {.5f, 0}});
  Loop::Frame(0.01);
  note.SetWidth(50);
  box.SetHeight(300);
  note.SetActive(false);
  Loop::Frame(0.01);
  note.SetActive(true);
  Loop::Frame(0.01);
  CHECK(Box(note) == Rectangle{75, 0, 50, 20});
}

TEST_CASE("position, turn and scale move an element about its centre, and touches follow") {
  Window window;
  auto& box = Window::Add(window.screen, {.size = {100, 40}, .shift = {50, 100}});
  auto& button = Window::Add(box, {.size = {20, 20}});
  box.catchesTouches = button.catchesTouches = true;
  Loop::Frame(0.01);
  CHECK(box.WorldPosition() == Vector3{100, 120, 0});
  CHECK(window.screen.FindTouched({55, 105}) == &button);
  CHECK(window.screen.FindTouched({120, 105}) == &box);
  CHECK(window.screen.FindTouched({20, 20}) == nullptr);

  box.SetTurn(Quaternion::About({0, 0, 1}, 90));  // clockwise: its left end is up now
  CHECK(window.screen.FindTouched({115, 75}) == &button);
  CHECK(window.screen.FindTouched({55, 105}) == nullptr);
  box.SetTurn({});
  box.SetWorldPosition({100, 220, 0});
  CHECK(window.screen.FindTouched({55, 205}) == &button);
  button.isTouchable = false;
  CHECK(window.screen.FindTouched({55, 205}) == &box);
}

TEST_CASE("content moves without a new layout") {
  Window window;
  auto& list = Window::Add(window.screen, {.flow = Layout::Column, .size = {kFill, 100}, .gap = 10});
  auto& row = Window::Add(list, {.size = {kFill, 80}});
  auto& hidden = Window::Add(list, {.size = {kFill, 80}});
  Loop::Frame(0.01);
  CHECK(list.ContentSize().y == 170);
  CHECK(hidden.ToCanvas({0, 0}) == Vector2{0, 90});
  hidden.SetActive(false);
  list.ShiftContent({0, -70});
  hidden.SetActive(true);
  CHECK(row.ToCanvas({0, 0}) == Vector2{0, -70});
  CHECK(hidden.ToCanvas({0, 0}) == Vector2{0, 20});
}
