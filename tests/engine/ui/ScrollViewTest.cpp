#include <cmath>

#include <doctest/doctest.h>

#include "engine/base/Run.h"
#include "engine/input/Finger.h"
#include "engine/objects/Scene.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/ScrollView.h"

namespace {

// A list of 20 rows, each 200 high, in a view of 1000. The window has two units a pixel.
struct Phone {
  Run run;
  Element& list = ScreenRoot::Get().AddChild<Element>("list");
  std::vector<Element*> rows;
  ScrollView* view;
  double frame;

  explicit Phone(double frame = 1 / 60.) : frame(frame) {
    list.ChangeLayout() = {
        .flow = Layout::Column, .size = {800, 1000}, .isAnchored = true, .at = {0, 0}, .pivot = {0, 0}};
    for (int i = 0; i < 20; ++i) {
      rows.push_back(&list.AddChild<Element>("row"));
      rows.back()->ChangeLayout().size = {kFill, 200};
    }
    view = &list.Add<ScrollView>();
    Loop::Frame(frame);
  }
  void Wait(double seconds) {
    for (double end = Time::RealNow() + seconds - frame / 2; Time::RealNow() < end;) Loop::Frame(frame);
  }
  void Drag(Vector2 from, Vector2 to, double seconds) {
    auto drag = Finger().Drag(from * .5f, to * .5f, seconds);
    while (!drag.IsOver()) Loop::Frame(frame);
  }
  void Settle() {
    for (int i = 0; i < 1000 && view->IsMoving(); ++i) Loop::Frame(frame);
    CHECK_FALSE(view->IsMoving());
  }
};

}  // namespace

TEST_CASE("the content follows the finger and stays where it is put") {
  Phone phone;
  Finger finger;
  finger.Press({100, 400});
  finger.MoveTo({100, 380});  // beyond the trembling: from here on it holds the list
  Loop::Frame(phone.frame);
  Vector2 held = phone.rows[4]->ToCanvas({0, 0});
  for (float y : {350, 300, 200}) {
    finger.MoveTo({100, y});
    Loop::Frame(phone.frame);
    CHECK(phone.rows[4]->ToCanvas({0, 0}).y == doctest::Approx(held.y + (y - 380) * 2));
  }
  phone.Wait(0.3);
  finger.Lift();
  phone.Settle();
  CHECK(phone.view->Offset() == doctest::Approx(380));
}

TEST_CASE("a flick goes about as far at any frame rate") {
  std::vector<float> ends;
  for (double frame : {1 / 120., 1 / 60., 1 / 30., 1 / 15.}) {
    Phone phone(frame);
    phone.Drag({100, 900}, {100, 500}, 0.2);
    float released = phone.view->Offset();
    phone.Settle();
    ends.push_back(phone.view->Offset());
    CHECK(phone.view->Offset() > released + 500);
  }
  for (float end : ends) CHECK(end == doctest::Approx(ends[0]).epsilon(0.03));
}

TEST_CASE("both ends give way to a finger and pull back") {
  Phone phone;
  struct Row {
    float start, way, rest;
  };
  for (auto [start, way, rest] : {Row{0, 600, 0}, Row{3000, -600, 3000}}) {
    phone.view->SetOffset(start);
    Finger finger;
    finger.Press({100, 250});
    finger.MoveTo({100, 250 + way / 20});
    finger.MoveTo({100, 250 + way / 2 * .6f});
    Loop::Frame(phone.frame);
    float beyond = std::abs(phone.view->Offset() - rest);
    CHECK(beyond > 50);
    CHECK(beyond < 300);
    phone.Wait(0.2);
    finger.Lift();
    phone.Settle();
    CHECK(phone.view->Offset() == rest);
  }
  phone.view->ends = ScrollView::Firm;
  phone.Drag({100, 700}, {100, 300}, 0.1);
  phone.Settle();
  CHECK(phone.view->Offset() == 3000);
}

TEST_CASE("a finger stops a gliding list and clicks nothing; the next one clicks") {
  Phone phone;
  int clicks = 0;
  Subscriber subscriber;
  for (auto* row : phone.rows) {
    row->catchesTouches = true;
    Touchable::Of(*row).clicked.Subscribe(&subscriber, [&](const Touch&) { ++clicks; });
  }
  phone.Drag({100, 900}, {100, 500}, 0.1);
  phone.Wait(0.1);
  CHECK(phone.view->IsMoving());
  Finger().Tap({100, 100});
  phone.Settle();
  CHECK(clicks == 0);
  Finger().Tap({100, 100});
  CHECK(clicks == 1);
}

TEST_CASE("the wheel scrolls; a locked view moves only by code") {
  Phone phone;
  Touches::Get().TurnWheel({100, 100}, -2);
  phone.Settle();
  float turned = phone.view->Offset();
  CHECK(turned > 300);
  phone.view->isLocked = true;
  Touches::Get().TurnWheel({100, 100}, -2);
  phone.Drag({100, 900}, {100, 300}, 0.1);
  phone.Settle();
  CHECK(phone.view->Offset() == turned);
  phone.view->ScrollTo(2000, 0.5);
  phone.Wait(0.25);
  CHECK(phone.view->Offset() > turned);
  CHECK(phone.view->Offset() < 2000);
  phone.Settle();
  CHECK(phone.view->Offset() == 2000);
}

TEST_CASE("a view that is locked under a finger stays where it is") {
  Phone phone;
  Finger finger;
  finger.Press({100, 400});
  finger.MoveTo({100, 300});
  Loop::Frame(phone.frame);
  float before = phone.view->Offset();
  CHECK(before > 0);
  phone.view->isLocked = true;
  Loop::Frame(phone.frame);
  finger.MoveTo({100, 200});
  finger.Lift();
  phone.Settle();
  CHECK(phone.view->Offset() == before);
}

TEST_CASE("of two views in one another, each follows its own direction") {
  Phone phone;
  auto& strip = *phone.rows[1];
  {
    Instantiation building;
    strip.Add<ScrollView>().isHorizontal = true;
  }
  strip.ChangeLayout().flow = Layout::Row;
  for (int i = 0; i < 4; ++i) strip.AddChild<Element>("page").ChangeLayout().size = {800, 100};
  Loop::Frame(phone.frame);
  auto& pages = *strip.Find<ScrollView>();
  phone.Drag({700, 300}, {300, 320}, 0.5);
  phone.Wait(3);
  CHECK(pages.Offset() > 300);
  CHECK(phone.view->Offset() == 0);
  float turned = pages.Offset();
  phone.Drag({400, 390}, {420, 10}, 0.5);
  phone.Settle();
  CHECK(pages.Offset() == turned);
  CHECK(phone.view->Offset() > 300);
  phone.view->SetOffset(0);
  pages.ScrollTo(0, 1);
  phone.Wait(0.1);
  Finger finger;
  finger.Press({200, 195});  // catches them on their way
  const float oblique = .9f * Touches::Get().dragDistance;
  finger.MoveTo({200 + oblique, 195 - oblique});
  finger.MoveTo({210, 10});
  Loop::Frame(phone.frame);
  finger.Lift();
  phone.Settle();
  CHECK(phone.view->Offset() > 300);
}

TEST_CASE("a view that shows everything leaves the finger to the button, even if it trembles") {
  Phone phone;
  phone.list.SetHeight(5000);
  Loop::Frame(phone.frame);
  Loop::Frame(phone.frame);
  int clicks = 0;
  Subscriber subscriber;
  phone.rows[1]->catchesTouches = true;
  Touchable::Of(*phone.rows[1]).clicked.Subscribe(&subscriber, [&](const Touch&) { ++clicks; });
  phone.Drag({100, 210}, {100, 380}, 0.2);
  CHECK(clicks == 1);
  CHECK(phone.view->Offset() == 0);
}
