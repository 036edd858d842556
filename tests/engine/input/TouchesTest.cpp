#include <doctest/doctest.h>

#include "engine/base/Run.h"
#include "engine/input/Finger.h"
#include "engine/input/Touches.h"
#include "engine/objects/Scene.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Loop.h"

namespace {

// Objects that lie beside and upon one another, each in its rectangle.
struct Board : TouchLayer {
  std::vector<std::pair<SceneObject*, Rectangle>> places;  // later ones lie on top

  SceneObject& Put(SceneObject& parent, std::string name, Rectangle place) {
    auto& object = parent.AddChild(std::move(name));
    places.push_back({&object, place});
    return object;
  }
  SceneObject* ObjectAt(Vector2 position) override {
    for (size_t i = places.size(); i-- > 0;) {
      if (places[i].second.Contains(position) && places[i].first->IsActiveInTree()) return places[i].first;
    }
    return nullptr;
  }
};

struct Screen {
  Run run;
  Board board;
  std::string log;
  SceneObject& list = board.Put(Scene::Get().Root(), "list", {0, 0, 100, 400});
  SceneObject& button = board.Put(list, "button", {0, 100, 100, 50});
  Finger finger;

  Screen() {
    Touches::Get().elements = &board;
    auto& touchable = Touchable::Of(button);
    Log(touchable.pressed, "press ");
    Log(touchable.released, "release ");
    Log(touchable.clicked, "click ");
  }
  void Log(Event<const Touch&>& event, std::string word) {
    event.Subscribe(&subscriber, [this, word](const Touch&) { log += word; });
  }
  void ListenToDrags(SceneObject& object, Touchable::Axis axis, std::string name) {
    auto& touchable = Touchable::Of(object);
    touchable.dragAxis = axis;
    Log(touchable.dragBegan, name + " begins ");
    Log(touchable.dragged, name + " moves ");
    Log(touchable.dragEnded, name + " ends ");
  }
  Subscriber subscriber;
};

}  // namespace

TEST_CASE("a click is a finger lifted on what it came down on") {
  Screen screen;
  SUBCASE("still there") {
    screen.finger.Tap({50, 120});
    CHECK(screen.log == "press release click ");
  }
  SUBCASE("after trembling far, while nobody drags") {
    screen.finger.Press({10, 120});
    screen.finger.MoveTo({90, 120});
    screen.finger.Lift();
    CHECK(screen.log == "press release click ");
  }
  SUBCASE("not elsewhere") {
    screen.finger.Press({50, 120});
    screen.finger.MoveTo({50, 300});
    CHECK(screen.log == "press release ");
    screen.finger.Lift();
    CHECK(screen.log == "press release ");
  }
  SUBCASE("not when it moved on from elsewhere") {
    screen.finger.Press({50, 300});
    screen.finger.MoveTo({50, 120});
    screen.finger.Lift();
    CHECK(screen.log == "");
  }
  SUBCASE("not when the window loses the focus meanwhile") {
    screen.finger.Press({50, 120});
    Application::Get().SetFocus(false);
    CHECK(screen.log == "press release ");
    screen.finger.Lift();
    CHECK(screen.log == "press release ");
  }
  SUBCASE("not when it vanishes under the finger") {
    screen.finger.Press({50, 120});
    screen.button.SetActive(false);
    CHECK(screen.log == "press release ");
    screen.button.SetActive(true);
    screen.finger.Lift();
    CHECK(screen.log == "press release ");
  }
  SUBCASE("not when it is destroyed under the finger") {
    screen.finger.Press({50, 120});
    screen.button.Destroy();
    screen.board.places.pop_back();
    Loop::Frame(0.01);
    screen.finger.Lift();
    CHECK(screen.log == "press release ");
  }
  SUBCASE("and nothing happens while it rests") {
    Touchable::Of(screen.button).Rest(1);
    screen.Log(Touchable::Of(screen.list).clicked, "list ");
    screen.finger.Tap({50, 120});
    CHECK(screen.log == "");
  }
}

TEST_CASE("a drag takes the finger from the button under it") {
  Screen screen;
  screen.ListenToDrags(screen.list, Touchable::Axis::Vertical, "list");
  screen.finger.Press({50, 120});
  screen.finger.MoveTo({50, 125});  // trembles
  CHECK(screen.log == "press ");
  screen.finger.MoveTo({50, 140});
  screen.finger.MoveTo({50, 145});
  screen.finger.Lift();
  CHECK(screen.log == "press release list begins list moves list moves list ends ");
}

TEST_CASE("the direction decides who has the drag") {
  Screen screen;
  screen.ListenToDrags(screen.list, Touchable::Axis::Vertical, "list");
  screen.ListenToDrags(screen.button, Touchable::Axis::Horizontal, "pages");
  struct Row {
    Vector2 way;
    std::string_view taker;
  };
  for (auto [way, taker] :
       {Row{{30, 5}, "pages"}, {{30, 20}, "pages"}, {{20, 30}, "list"}, {{0, -30}, "list"}}) {
    CAPTURE(way.x);
    CAPTURE(way.y);
    screen.log.clear();
    screen.finger.Press({50, 125});
    screen.finger.MoveTo(Vector2{50, 125} + way);
    CHECK(screen.log.starts_with("press release " + std::string(taker) + " begins"));
    screen.finger.Lift();
  }
}

TEST_CASE("a finger that stays repeats, at any frame rate, and does not click") {
  for (double frame : {1 / 120., 1 / 30., 1 / 10.}) {
    CAPTURE(frame);
    Screen screen;
    int held = 0;
    Touchable::Of(screen.button).held.Subscribe(&screen.subscriber, [&](const Touch&) { ++held; });
    screen.finger.Press({50, 120});
    for (double time = 0; time < 0.4; time += frame) Loop::Frame(frame);
    CHECK(held == 0);
    while (Time::RealNow() + frame < 1.45) Loop::Frame(frame);
    CHECK(held >= 9);
    CHECK(held <= 10);
    screen.finger.Lift();
    CHECK(screen.log == "press release ");
  }
}

TEST_CASE("a second finger counts only with multi-touch") {
  Screen screen;
  Finger second(1);
  for (bool hasMultiTouch : {true, false}) {
    Touches::Get().hasMultiTouch = hasMultiTouch;
    screen.finger.Press({50, 300});
    second.Tap({50, 120});
    CHECK(screen.log == (hasMultiTouch ? "press release click " : ""));
    screen.finger.Lift();
    screen.log.clear();
  }
}

TEST_CASE("the world gets what the interface leaves, and the camera hears of every finger") {
  Screen screen;
  Board world;
  auto& tips = world.Put(Scene::Get().Root(), "tips", {0, 0, 900, 900});
  Touches::Get().world = &world;
  screen.Log(Touchable::Of(tips).clicked, "tips ");
  std::string phases;
  Touches::Get().changed.Subscribe(&screen.subscriber, [&](const Touch& touch) {
    phases += touch.isOverElements ? "ui" : "world";
    phases += touch.phase == Touch::Began ? " down, " : touch.phase == Touch::Moved ? " on, " : " up, ";
  });
  screen.finger.Tap({50, 300});
  CHECK(screen.log == "");
  screen.finger.Press({500, 300});
  screen.finger.MoveTo({501, 300});
  screen.finger.Lift();
  CHECK(screen.log == "tips ");
  CHECK(phases == "ui down, ui up, world down, world on, world up, ");
}

TEST_CASE("a driven finger drags over several frames") {
  Screen screen;
  Vector2 end;
  auto& touchable = Touchable::Of(screen.list);
  int moves = 0;
  touchable.dragged.Subscribe(&screen.subscriber, [&](const Touch& touch) { ++moves, end = touch.position; });
  auto drag = Finger().Drag({50, 300}, {50, 100}, 0.1);
  while (!drag.IsOver()) Loop::Frame(0.02);
  CHECK(moves >= 4);
  CHECK(end == Vector2{50, 100});
  CHECK(Touches::Get().Count() == 0);
}

TEST_CASE("one finger drags a thing at a time") {
  Screen screen;
  screen.ListenToDrags(screen.list, Touchable::Axis::Any, "list");
  Finger second(1);
  screen.finger.Press({50, 300});
  second.Press({50, 350});
  screen.finger.MoveTo({50, 330});
  second.MoveTo({50, 200});
  second.Lift();
  screen.finger.Lift();
  CHECK(screen.log == "list begins list moves list ends ");
}

TEST_CASE("a finger that came down while a button rested does nothing, however late it is lifted") {
  Screen screen;
  Touchable::Of(screen.button).Rest(1);
  screen.finger.Press({50, 120});
  Loop::Frame(1.5);
  screen.finger.Lift();
  CHECK(screen.log == "");
}

TEST_CASE("a button rests until the longest of its rests is over") {
  Screen screen;
  for (double seconds : {1., 0.1}) Touchable::Of(screen.button).Rest(seconds);
  for (int i = 0; i < 5; ++i) Loop::Frame(0.1);
  screen.finger.Tap({50, 120});
  CHECK(screen.log == "");
}

TEST_CASE("a tap while a button rests does nothing, however late a slow frame hears of it") {
  Screen screen;
  Touchable::Of(screen.button).Rest(1);
  Loop::Frame(1.5);
  Touches::Get().Press(0, {50, 120}, Time::RealNow() - 1);
  screen.finger.Lift();
  CHECK(screen.log == "");
}

TEST_CASE("a second tap does nothing to what has come up under the finger since") {
  Screen screen;
  screen.finger.Tap({50, 120});
  auto& next = screen.board.Put(screen.list, "next", {0, 100, 100, 50});
  screen.Log(Touchable::Of(next).clicked, "next ");
  screen.log = "";
  SUBCASE("in the same place") {
    screen.finger.Tap({55, 125});
    CHECK(screen.log == "");
    for (int i = 0; i < 6; ++i) Loop::Frame(0.1);
    screen.finger.Tap({55, 125});
    CHECK(screen.log == "next ");
  }
  SUBCASE("which a slow frame hasn't shown yet") {
    Loop::Frame(0.8);
    Touches::Get().Press(0, {55, 125}, Time::RealNow() - 0.2);
    screen.finger.Lift();
    CHECK(screen.log == "");
  }
  SUBCASE("unless it is another place") {
    screen.finger.Tap({95, 125});
    CHECK(screen.log == "next ");
  }
}

TEST_CASE("two quick taps beside one another are two clicks") {
  Screen screen;
  auto& below = screen.board.Put(screen.list, "below", {0, 150, 100, 50});
  screen.Log(Touchable::Of(below).clicked, "below ");
  screen.finger.Tap({50, 145});
  screen.finger.Tap({50, 155});
  CHECK(screen.log == "press release click below ");
}

TEST_CASE("a button that begins to rest under the finger comes up again, and does nothing") {
  Screen screen;
  screen.finger.Press({50, 120});
  Touchable::Of(screen.button).Rest(1);
  screen.finger.Lift();
  CHECK(screen.log == "press release ");
}
