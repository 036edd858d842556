#include <doctest/doctest.h>

#include "engine/animation/Animator.h"
#include "engine/device/Clipboard.h"
#include "engine/input/BackKey.h"
#include "engine/input/Finger.h"
#include "engine/objects/Scene.h"
#include "engine/render/CameraView.h"
#include "engine/render/Collider.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/HoledShade.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Tap.h"
#include "engine/ui/Templates.h"
#include "engine/ui/TextField.h"

namespace {

class Anything : public Component {};  // ids need a class that could use them
COMPONENT(Anything)

struct Window {
  Run run;
  Element* element;
  Subscriber subscriber;

  explicit Window(std::string_view lines) {
    Templates::Get().Add("window", lines);
    element = Templates::Get().Create("window", ScreenRoot::Get());
    REQUIRE(element);
    Loop::Frame(0.016);
  }
  template <class T>
  T& Get(std::string_view name) {
    return *element->FindObject(name)->Find<T>();
  }
  // A place in the element, as shares of its size, in pixels.
  Vector2 Pixel(std::string_view name, Vector2 at = {.5f, .5f}) {
    auto& found = Get<Element>(name);
    return found.ToCanvas(found.Size() * at) * ScreenRoot::Get().PixelsPerUnit();
  }
};

}  // namespace

TEST_CASE("a slider follows a finger along, and leaves it to the list when it goes up") {
  Window window(R"(
list #list width=600 height=400
  Anything
  bar progress knob=ui-slider-knob value=.5 #slider width=600 height=40
  box height=900
)");
  auto& slider = window.Get<Slider>("slider");
  CHECK(slider.value == 0.5f);
  Finger().Tap(window.Pixel("slider", {.25f, .5f}));
  CHECK(slider.value == doctest::Approx(.25f).epsilon(0.1));
  Finger finger;
  finger.Press(window.Pixel("slider", {.25f, 1.4f}));  // just below: the knob is higher than the bar
  finger.MoveTo(window.Pixel("slider", {.6f, .5f}));
  CHECK(slider.value == doctest::Approx(.6f).epsilon(0.05));
  finger.MoveTo(window.Pixel("slider", {3, -5}));
  CHECK(slider.value == 1);
  finger.Lift();

  finger.Press(window.Pixel("slider"));
  finger.MoveTo(window.Pixel("slider") + Vector2{5, -60});
  Loop::Frame(0.016);
  finger.Lift();
  CHECK(slider.value == 1);
  CHECK(window.Get<ScrollView>("list").Offset() > 50);
}

TEST_CASE("a button that hops with each tap keeps its size, however quickly it is tapped") {
  Window window(R"(
box width=600 height=400
  Anything
  button primary #button width=400 height=100
    on Tap time=140 scale=1,1.04
)");
  auto& button = window.Get<Element>("button");
  Finger finger;
  for (int taps = 0; taps < 10; ++taps) {
    finger.Press(window.Pixel("button"));
    Animator::Of(button).SetTrigger("Tap");
    Loop::Frame(0.05);
    CHECK(button.Scale().x < 1.04f);
    finger.Lift();
    Loop::Frame(0.02);
  }
}

static constexpr std::string_view kForm = R"(
column width=600
  Anything
  row #mail back=ui-row width=fill height=100 pad=30,0
    text rowTitle #mailText "Your address" width=fill
      TextField
  row #story back=ui-row width=fill height=400 pad=30,0
    text rowTitle #storyText "What happened?" width=fill
      TextField isMultiline=yes
)";

TEST_CASE("a text field writes, with its hint while it is empty") {
  Window window(kForm);
  auto& field = window.Get<TextField>("mailText");
  auto& shown = window.Get<Text>("mailText");
  auto& keyboard = Keyboard::Get();
  std::string heard;
  field.changed.Subscribe(&window.subscriber, [&](const std::string& text) { heard += text + ","; });

  Finger().Tap(window.Pixel("mail", {.9f, .8f}));
  CHECK(field.IsEditing());
  CHECK(shown.GetText() == "Your address");
  keyboard.Type("a<b>");
  keyboard.Compose("に");
  CHECK(shown.GetText() == "a<b>に");
  keyboard.Type("日");
  keyboard.Press(EditKey::Left);
  keyboard.Press(EditKey::Backspace);
  CHECK(field.GetText() == "a<b日");
  keyboard.Press(EditKey::Delete);
  CHECK(field.GetText() == "a<b");
  CHECK(heard == "a<b>,a<b>日,a<b日,a<b,");

  keyboard.Press(EditKey::Cut);
  CHECK(shown.GetText() == "Your address");
  shown.SetText("Deine Adresse");  // the language changes
  Loop::Frame(0.016);
  keyboard.Type("x");
  CHECK(shown.GetText() == "x");
  keyboard.Press(EditKey::Backspace);
  CHECK(shown.GetText() == "Deine Adresse");
  CHECK(Clipboard::Get().Text() == "a<b");
  keyboard.Press(EditKey::Paste);
  keyboard.Press(EditKey::SelectAll);
  keyboard.Type("new");
  CHECK(field.GetText() == "new");
  keyboard.Press(EditKey::Enter);
  CHECK_FALSE(field.IsEditing());
  keyboard.Type("nobody reads this");
  CHECK(field.GetText() == "new");
}

TEST_CASE("one field has the keyboard, until a tap elsewhere or the back key") {
  Window window(kForm);
  auto &mail = window.Get<TextField>("mailText"), &story = window.Get<TextField>("storyText");
  Finger().Tap(window.Pixel("mail"));
  Finger().Tap(window.Pixel("story"));
  CHECK_FALSE(mail.IsEditing());
  CHECK(story.IsEditing());
  CHECK(BackKey::Get().Press());
  CHECK_FALSE(story.IsEditing());
  CHECK_FALSE(BackKey::Get().Press());
  mail.Edit();
  mail.next = &story;
  Keyboard::Get().Press(EditKey::Tab);
  CHECK(story.IsEditing());
  mail.Edit();
  Finger().Tap({530, 950});
  CHECK_FALSE(mail.IsEditing());
  mail.Edit();
  window.element->SetActive(false);
  CHECK_FALSE(mail.IsEditing());
}

TEST_CASE("the caret goes where it is tapped, over broken lines too") {
  Window window(kForm);
  auto& field = window.Get<TextField>("storyText");
  auto& keyboard = Keyboard::Get();
  field.Edit();
  keyboard.Type("The soup was cold and the waiter sang a song about it\nTwice");
  Loop::Frame(0.016);
  Finger().Tap(window.Pixel("storyText", {0, 0}));
  keyboard.Type("1");
  Finger().Tap(window.Pixel("storyText", {1, 1}));
  keyboard.Type("2");
  keyboard.Press(EditKey::Home);
  keyboard.Press(EditKey::Down);
  keyboard.Type("3");
  std::string text = field.GetText();
  CHECK(text.starts_with("1The soup"));
  CHECK(text.ends_with("Twice2"));
  size_t third = text.find('3');
  CHECK(third > 15);
  CHECK(third < 40);
  CHECK(text[third - 1] == ' ');
}

TEST_CASE("a long line shows the part around its caret") {
  Window window(kForm);
  auto& field = window.Get<TextField>("mailText");
  field.Edit();
  Keyboard::Get().Type("a.very.long.address.that.does.not.fit@example.com");
  auto& shown = window.Get<Text>("mailText");
  CHECK(shown.GetText().ends_with("@example.com"));
  CHECK(shown.GetText().size() < field.GetText().size());
  Keyboard::Get().Press(EditKey::Home);
  CHECK(shown.GetText().starts_with("a.very"));
}

TEST_CASE("a long letter scrolls with its caret") {
  Window window(R"(
list #list width=600 height=200 pad=0,4,0,10
  Anything
  text rowTitle #storyText "What happened?" width=fill
    TextField isMultiline=yes
)");
  auto& list = window.Get<ScrollView>("list");
  window.Get<TextField>("storyText").Edit();
  Keyboard::Get().Type("1\n2\n3\n4\n5\n6\n7\n8");
  CHECK(list.Offset() > 100);
  CHECK(list.Offset() == list.LastOffset());
  Keyboard::Get().Press(EditKey::Home);
  CHECK(list.Offset() == 0);
}

TEST_CASE("a shade lets touches through its holes, which follow their targets") {
  Window window(R"(
box width=1000 height=1000
  Anything
  row #left back=ui-row width=100 height=100 x=-300
  row #right back=ui-row width=100 height=100 x=300
    text caption "Free" at=top y=-20
    image ui-ready size=40 at=topRight x=20
    image ui-light size=300 at=centre
  box #shade width=fill height=fill
    HoledShade
)");
  auto &left = window.Get<Element>("left"), &right = window.Get<Element>("right");
  auto& shade = window.Get<HoledShade>("shade");
  auto touched = [&](std::string_view name) {
    Vector2 pixel = window.Pixel(name);
    return ScreenRoot::Get().FindTouched(pixel * (1 / ScreenRoot::Get().PixelsPerUnit()));
  };
  CHECK(touched("left") == &shade.Host());
  shade.AddHole(left);
  CHECK(touched("left") == &left);
  CHECK(touched("right") == &shade.Host());

  Vector2 before = window.Pixel("left");
  left.SetPosition({0, 200, 0});
  CHECK(touched("left") == &left);
  CHECK(ScreenRoot::Get().FindTouched(before * 2) == &shade.Host());
  shade.AddHole(right);
  CHECK(touched("right") == &right);
  CHECK(shade.HoleOver(right).height == 120);  // its label stands out
  CHECK(shade.HoleOver(right).width == 120);   // its badge, too
  shade.RemoveHole(left);
  CHECK(touched("left") == &shade.Host());
}

TEST_CASE("a story taps what it can reach") {
  Window window(R"(
box width=500 height=500
  Anything
  button primary #button
    text button #caption "Go"
  row #cover hidden back=ui-row width=500 height=500
)");
  int clicks = 0;
  Touchable::Of(*window.element->FindObject("button")).clicked.Subscribe(&window.subscriber, [&](auto&) {
    ++clicks;
  });
  CHECK(Tap(window.Get<Element>("caption")));
  CHECK(clicks == 1);
  window.Get<Element>("cover").SetActive(true);
  Loop::Frame(0.016);
  CHECK_FALSE(Tap(window.Get<Element>("button")));
  window.Get<Element>("cover").SetActive(false);
  window.Get<Element>("button").SetActive(false);
  CHECK_FALSE(Tap(window.Get<Element>("button")));
  CHECK(clicks == 1);
}

TEST_CASE("a shade's hole follows a thing in the level, which a story can then tap") {
  Window window(R"(
box width=3000 height=3000
  HoledShade
)");
  auto& eye = Scene::Get().Root().AddChild("camera");
  eye.SetPosition({0, 20, 20});
  eye.SetTurn(Quaternion::About({1, 0, 0}, -45));
  eye.Add<CameraView>();
  auto& bench = Scene::Get().Root().AddChild("bench");
  auto& collider = bench.Add<Collider>();
  collider.box = {{-1, 0, -1}, {1, 1, 1}};
  std::vector<Vector2> taps;
  Touches::Get().changed.Subscribe(&window.subscriber, [&](const Touch& touch) {
    if (touch.phase == Touch::Ended && !touch.isOverElements) taps.push_back(touch.position);
  });
  CHECK_FALSE(Tap(bench.WorldPosition()));
  window.element->Find<HoledShade>()->AddHole(collider);
  CHECK(Tap(bench.WorldPosition()));
  bench.SetPosition({2, 0, 2});
  CHECK_FALSE(Tap(Vector3{0, 0, 0}));
  CHECK(Tap(bench.WorldPosition()));
  CHECK_FALSE(Tap(Vector3{500, 0, 0}));
  REQUIRE(taps.size() == 2);
  CHECK(taps[1].x > taps[0].x);
  CHECK(taps[1].y > taps[0].y);
}

TEST_CASE("a notice that a button shows fades in, stays, fades out and hides") {
  Window window(R"(
column
  ObjectActivator objectToActivate=#notice
  row #button back=ui-row width=100 height=100 press=ActivateGO
  row #notice back=ui-row width=100 height=100 alpha=0 hidden
    SelfDisableGO canvasGroup=#notice activeTime=1 animationFrameCount=10
)");
  auto& notice = window.Get<Element>("notice");
  for (int i = 0; i < 2; ++i) {
    CHECK_FALSE(notice.IsActive());
    Finger().Tap(window.Pixel("button"));
    REQUIRE(notice.IsActive());
    for (int frame = 0; frame < 5; ++frame) Loop::Frame(0.01);
    CHECK(notice.alpha > .3f);
    CHECK(notice.alpha < .9f);
    for (int frame = 0; frame < 10; ++frame) Loop::Frame(0.01);
    CHECK(notice.alpha == doctest::Approx(1));
    Loop::Frame(1);
    CHECK(notice.alpha == doctest::Approx(.9));
    for (int frame = 0; frame < 10; ++frame) Loop::Frame(0.01);
    CHECK(notice.alpha == doctest::Approx(0));
  }
}
