#include <doctest/doctest.h>

#include "TestBackend.h"
#include "TestHome.h"
#include "engine/input/Finger.h"
#include "engine/render/ModelLibrary.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Tap.h"
#include "engine/ui/Templates.h"
#include "game/PlayEvent.h"
#include "ui/EventColours.h"
#include "ui/GameWindow.h"
#include "ui/RepeatButton.h"

TEST_CASE("a held button fires faster and faster, and begins anew with each press") {
  TestHome home;
  ScreenRoot::Get().SetWindow({1080, 1920});
  Templates::Get().Add("feed", "button primary width=400 height=buttonLarge\n  RepeatButton");
  auto& button = *Templates::Get().Create<RepeatButton>("feed", ScreenRoot::Get());
  Loop::Frame(0.01);
  std::vector<double> times;
  double start = 0;
  button.clicked.Subscribe(&button, [&] { times.push_back(Time::Now() - start); });
  Finger finger;
  for (int press = 0; press < 2; ++press) {
    times.clear();
    start = Time::Now();
    finger.Press(PixelOf(ElementOf(button)));
    for (int i = 0; i < 32; ++i) Loop::Frame(0.0201);
    finger.Lift();
    for (int i = 0; i < 32; ++i) Loop::Frame(0.0201);
    REQUIRE(times.size() == 6);
    double expected[] = {0, 0.3, 0.5, 0.6, 0.62, 0.64};
    for (size_t i = 0; i < times.size(); ++i) CHECK(std::abs(times[i] - expected[i]) < 0.025);
  }
}

namespace {

class OpenQuestion : public GameWindow<OpenQuestion> {
 public:
  static void Show() { OpenAnother(WindowPriority::FromClick).Forget(); }
  bool canCloseWindowByEsc() const override { return canClose; }
  bool canClose = false;
};
COMPONENT(OpenQuestion)

}  // namespace

TEST_CASE("a tap beside a window closes it, unless it wants an answer") {
  TestHome home;
  auto& windows = WindowController::Get();
  ScreenRoot::Get().SetWindow({1080, 1920});
  Templates::Get().Add("OpenQuestion", "window \"?\"\n  OpenQuestion");
  OpenQuestion::Show();
  REQUIRE(WaitFor([&] { return windows.ActiveWindow() && !windows.AnyWindowIsLoading(); }, 0.01));
  for (int i = 0; i < 100; ++i) Loop::Frame(0.01);
  auto& window = static_cast<OpenQuestion&>(*windows.ActiveWindow());
  for (bool canClose : {false, true}) {
    window.canClose = canClose;
    Finger finger;
    finger.Press({540, 1880});
    finger.Lift();
    CHECK(window.IsHiding() == canClose);
  }
}

TEST_CASE("what covers the screen has the colours of the event in whose restaurant the player is") {
  for (auto [type, colour] : {std::pair{EEventType::Default, "#ff0000"},
                              {EEventType::StoryMode, "#00ff00"},
                              {EEventType::Progress, "#0000ff"}}) {
    TestHome home;
    PlayEvent(type);
    Templates::Get().Add("cover", R"(
box back=ui-sheet #back
  BaseAppearanceChanger backgroundImage=#back tiledImage=none backgroundColors=#ff0000,#00ff00,#0000ff
)");
    auto* cover = Templates::Get().Create<BaseAppearanceChanger>("cover", ScreenRoot::Get());
    REQUIRE(cover);
    CHECK(cover->backgroundImage->tint == ModelLibrary::Get().FindColour(colour));
  }
}
