#include <algorithm>
#include <cmath>
#include <map>

#include <doctest/doctest.h>

#include "TestBackend.h"
#include "TestHome.h"
#include "engine/audio/Sound.h"
#include "engine/base/Mistakes.h"
#include "engine/device/Preferences.h"
#include "engine/input/BackKey.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Tap.h"
#include "engine/ui/Templates.h"
#include "modules/content_management/LocalContentTools.h"
#include "modules/windows_management/IWindowsService.h"
#include "sound/SoundsManager.h"
#include "ui/GameWindow.h"
#include "ui/WindowController.h"
#include "ui/loader/LoaderWindow.h"

namespace {

struct Seen {
  std::string value;
};
std::string Heard() { return std::exchange(Run::Get<Seen>().value, ""); }

// Two classes, so that one can wait for the other. Each tells of its life.
template <class Self>
class TellingWindow : public GameWindow<Self> {
 public:
  static void Show(WindowPriority priority, std::string address = "") {
    if (address.empty()) {
      GameWindow<Self>::OpenAnother(priority).Forget();
    } else {
      GameWindow<Self>::OpenAnother(priority, {}, address).Forget();
    }
  }
  bool SilencesLevel() const override { return true; }

 private:
  void Tell(const char* what) {
    Run::Get<Seen>().value += what + std::string(TypeName<Self>().substr(0, 1)) + " ";
  }
  void PreInit() override { Tell("+"); }
  void Init() override { Tell("!"); }
  void OnHide() override {
    Tell("-");
    GameWindow<Self>::OnHide();
  }
  void OnBecomeTopWindowAgain() override { Tell("^"); }
};
class AWindow : public TellingWindow<AWindow> {};
class BWindow : public TellingWindow<BWindow> {};
class FaultyWindow : public TellingWindow<FaultyWindow> {
  void PreInit() override { throw std::runtime_error("it has nothing to show"); }
};
COMPONENT(AWindow)
COMPONENT(BWindow)
COMPONENT(FaultyWindow)

struct Screen {
  TestHome home;
  WindowController& windows = WindowController::Get();
  Screen() {
    Templates::Get().Add("AWindow", "window \"A\"\n  AWindow");
    Templates::Get().Add("BWindow", "box #canvasGroup\n  BWindow animator=none closeButton=none");
    Templates::Get().Add("broken", "window \"broken\"");
  }
  void Wait(double seconds) {  // after all that is being loaded
    REQUIRE(WaitFor([&] { return !windows.AnyWindowIsLoading(); }, 0.001));
    for (; seconds > 0; seconds -= 0.05) Loop::Frame(0.05);
  }
};

using enum WindowPriority;

bool IsLevelHeard() {
  auto& sound = Sound::Get();
  std::vector<float> samples(kSampleRate * 5);
  sound.Render(samples);  // the windows' own sounds ring out
  SoundsManager::Get().PlayOneShotFX(AudioClips::BUY);
  sound.Render(samples);
  return std::ranges::any_of(samples, [](float sample) { return std::abs(sample) > 0.001f; });
}

}  // namespace

TEST_CASE("a window appears, moves in, is ready, moves out and has gone") {
  Screen screen;
  AWindow::Show(FromClick);
  screen.Wait(0.05);
  CHECK(Heard() == "+A ");
  CHECK(AWindow::Get()->windowState() == WindowState::Showing);
  screen.Wait(1);
  CHECK(Heard() == "!A ");
  AWindow::Get()->Hide();
  AWindow::Get()->Hide();
  screen.Wait(1);
  CHECK(Heard() == "-A ");
  CHECK_FALSE(AWindow::Get());

  BWindow::Show(FromClick);  // without an animator
  screen.Wait(0.05);
  CHECK(Heard() == "+B !B ");
}

TEST_CASE("the level is silent until the last window that wants it so has gone") {
  Screen screen;
  SoundsManager::Get();
  screen.Wait(2.1);  // it fades in
  CHECK(IsLevelHeard());
  AWindow::Show(FromClick);
  screen.Wait(1);
  BWindow::Show(FromClick);
  screen.Wait(1);
  BWindow::Get()->Hide();
  screen.Wait(1);
  CHECK_FALSE(IsLevelHeard());
  AWindow::Get()->Hide();
  screen.Wait(1);
  CHECK(IsLevelHeard());
}

TEST_CASE("a window that closes takes no more taps") {
  Screen screen;
  Templates::Get().Add("AWindow", "window \"A\"\n  AWindow\n  button primary #pay");
  AWindow::Show(FromClick);
  screen.Wait(1);
  auto& button = *FindElements(ElementOf(*AWindow::Get()), "pay").at(0);
  int taps = 0;
  Subscriber listener;
  button.Find<Button>()->clicked.Subscribe(&listener, [&] {
    ++taps;
    AWindow::Get()->Hide();
  });
  Tap(button);
  screen.Wait(0.05);
  Tap(button);
  CHECK(taps == 1);
}

TEST_CASE("waiting windows open one for each that closes, the first ones before the second ones") {
  Screen screen;
  BWindow::Show(FromClick);
  screen.Wait(0.1);
  BWindow::Show(Second);
  AWindow::Show(First);
  screen.Wait(0.1);
  BWindow::Show(First);
  CHECK(Heard() == "+B !B ");
  CHECK(screen.windows.HasWindowInQueue<AWindow>());
  screen.windows.ActiveWindow()->Hide();
  screen.Wait(1);
  CHECK(Heard() == "-B +A !A ");
  AWindow::Show(FromClick);
  screen.Wait(1);
  screen.windows.ActiveWindow()->Hide();
  screen.Wait(1);
  CHECK(Heard() == "+A !A -A ^A ");
  for (int i = 0; i < 3; ++i) {
    screen.windows.ActiveWindow()->Hide();
    screen.Wait(1);
  }
  CHECK(Heard() == "-A +B !B -B +B !B -B ");
  CHECK_FALSE(screen.windows.AnyWindowIsOpenedOrLoading());
}

TEST_CASE("who waits behind a window that is only loading, or fails to load, has his turn") {
  Screen screen;
  AWindow::Show(FromClick, "broken");
  CHECK(screen.windows.WindowIsLoading<AWindow>());
  BWindow::Show(First);
  screen.Wait(0.5);
  CHECK(Heard() == "+B !B ");
  CHECK_FALSE(AWindow::IsOpenOrLoading());
  CHECK(screen.home.Logged("broken fails"));
}

TEST_CASE("a window that can't be filled closes, and the next one has its turn") {
  Screen screen;
  Templates::Get().Add("FaultyWindow", "window \"faulty\"\n  FaultyWindow");
  AWindow::Show(FromClick);
  FaultyWindow::Show(First);
  screen.Wait(1);
  BWindow::Show(First);
  screen.Wait(1);
  Heard();
  Mistakes::endTheGame = false;
  screen.windows.ActiveWindow()->Hide();
  screen.Wait(1);
  Mistakes::endTheGame = true;
  CHECK(Heard() == "-A -F +B !B ");
  CHECK(screen.home.Logged("it has nothing to show"));
}

TEST_CASE("a module's window model frees what it has loaded as soon as it is released") {
  Screen screen;
  auto model = std::make_shared<WindowModel<>>();
  std::weak_ptr<const Sprite> icon = LocalContentTools::Get().GetContentSync<Sprite>(model.get(), "cooking");
  REQUIRE_FALSE(icon.expired());
  model->Release();
  CHECK(icon.expired());
}

TEST_CASE("a window that goes while it waits is skipped, and one that goes with its layer is closed") {
  Screen screen;
  BWindow::Show(FromClick);
  AWindow::Show(First);
  screen.Wait(0.1);
  AWindow::Get()->Owner().Destroy();
  BWindow::Show(First);
  screen.Wait(0.1);
  Heard();
  screen.windows.ActiveWindow()->Owner().Destroy();
  screen.Wait(0.1);
  CHECK(Heard() == "-B +B !B ");
  CHECK(screen.windows.CurrentWindowsCount() == 1);
}

TEST_CASE("the back key closes only the top window, and none behind the tutorial's shade") {
  Screen screen;
  BWindow::Show(FromClick);
  AWindow::Show(FromClick);
  screen.Wait(1);
  Heard();
  struct Hole : TutorialHole {
    bool IsTutorialHoleCut() override { return true; }
  };
  {
    Hole hole;
    BackKey::Get().Press();
    screen.Wait(1);
    CHECK(Heard() == "");
  }
  BackKey::Get().Press();
  BackKey::Get().Press();
  screen.Wait(1);
  CHECK(Heard() == "-A ^B ");
}

TEST_CASE("the loader stays until every reason is gone, and comes back while it goes") {
  Screen screen;
  using enum ELoaderAppearanceReason;
  LoaderWindow::Show(LoadLevel);
  LoaderWindow::Show(AppNotFocus);
  screen.Wait(1);
  LoaderWindow::Release(LoadLevel);
  BackKey::Get().Press();
  screen.Wait(1);
  REQUIRE(LoaderWindow::Get());
  CHECK(LoaderWindow::Get()->windowState() == WindowState::Showed);
  LoaderWindow::Release(AppNotFocus);
  CHECK(LoaderWindow::Get()->IsHiding());
  LoaderWindow::Show(NoInternet);
  screen.Wait(1);
  REQUIRE(LoaderWindow::Get());
  CHECK(LoaderWindow::Get()->windowState() == WindowState::Showed);
  LoaderWindow::Release(NoInternet);
  screen.Wait(1);
  CHECK_FALSE(LoaderWindow::Get());
}

// As when a player comes back to the game just before the map leads him to the next restaurant.
TEST_CASE("the loader does what it was last asked for, even in the frame in which it comes or goes") {
  Screen screen;
  using enum ELoaderAppearanceReason;
  const Step kBeforeItMoves = Step::Input, kAfterwards = Step::LateUpdate;
  std::map<Step, std::function<void()>> asked;
  for (Step step : {kBeforeItMoves, kAfterwards}) {
    asked[step] = {};
    Loop::On(step, [&, step] {
      if (auto ask = std::exchange(asked[step], {})) ask();
    });
  }
  for (auto& [step, ask] : asked) {
    CAPTURE(step);
    LoaderWindow::Show(AppNotFocus);
    screen.Wait(1);
    LoaderWindow::Release(AppNotFocus);
    screen.Wait(0.1);
    ask = [] { LoaderWindow::Show(LoadLevel); };
    Loop::Frame(0.25);
    screen.Wait(1);
    REQUIRE(LoaderWindow::Get());
    CHECK(LoaderWindow::Get()->windowState() == WindowState::Showed);
    LoaderWindow::Release(LoadLevel);
    screen.Wait(1);
  }
  LoaderWindow::Show(AppNotFocus);
  screen.Wait(0.1);
  asked[kBeforeItMoves] = [] { LoaderWindow::Release(AppNotFocus); };
  Loop::Frame(0.25);
  CHECK(LoaderWindow::Get()->IsHiding());
  screen.Wait(1);
  CHECK_FALSE(LoaderWindow::Get());
}

TEST_CASE("the speaker on the loading screen switches all sound off and on") {
  Screen screen;
  LoaderWindow::Show(ELoaderAppearanceReason::LoadLevel);
  screen.Wait(1);
  auto* speaker = FindElements(ElementOf(*LoaderWindow::Get()), "soundButton").at(0);
  for (int isMuted : {1, 0}) {
    Tap(*speaker);
    CHECK(Preferences::Get().GetInt(SoundsManager::IS_MUTED_KEY) == isMuted);
  }
}
