#include <doctest/doctest.h>

#include "TestBackend.h"
#include "TestHome.h"
#include "engine/input/BackKey.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"
#include "game/GameTables.h"
#include "game/base/ServerTime.h"
#include "game/player/PlayerUserStorage.h"
#include "game/texts/Localization.h"
#include "services/Services.h"
#include "ui/InterstitialWindow.h"

namespace {

struct Advertisements : Advertising {
  explicit Advertisements(double seconds) : seconds(seconds) {}
  Task<Outcome<>> Start() override { co_return {}; }
  void SetUserId(std::string) override {}
  void Load(AdFormat, std::string) override {}
  bool IsReady(const std::string&) const override { return true; }
  Task<Outcome<Advertisement>> Show(std::string unit, std::string) override {
    if (seconds == 0) co_return std::unexpected("none");
    co_await Seconds(seconds);
    co_return Advertisement{.unit = unit, .format = AdFormat::Interstitial, .revenue = 0.5};
  }
  double seconds;
};

// The way to the next one.
struct Level {
  TestHome home;
  int changes = 0;

  explicit Level(double adSeconds, std::string_view window = "") {
    InitDeployStorages();
    Utility::SetTimeDiffServer(0);
    PlayerUserStorage::Get().InitItems();
    Services::Get().advertising = std::make_unique<Advertisements>(adSeconds);
    if (!window.empty()) Templates::Get().Add("InterstitialWindow", window);
    InterstitialWindow::ShowAsync([this] { ++changes; }, WindowPriority::FromClick).Forget();
  }
  void Wait(double seconds) {
    for (; seconds > 1e-6; seconds -= 0.05) Loop::Frame(0.05);
  }
};

bool IsShowed() { return InterstitialWindow::Get()->windowState() == WindowState::Showed; }
std::string TextOfWindow() { return FindElements(ScreenRoot::Get(), "_text").at(0)->Find<Text>()->GetText(); }

}  // namespace

TEST_CASE("after the countdown and its advertisement the player goes on, exactly once") {
  struct Case {
    const char* name;
    double adSeconds;
    double goesOnAfter;
    double revenue;
  };
  for (auto [name, adSeconds, goesOnAfter, revenue] : {Case{"it ends", 1, 1, 0.5},
                                                       {"nobody tells that it has ended", 1e9, 2, 0},
                                                       {"it is told late", 4, 2, 0.5},
                                                       {"there is none", 0, 0, 0}}) {
    CAPTURE(name);
    Level level(adSeconds);
    REQUIRE(WaitFor([] { return InterstitialWindow::Get() && IsShowed(); }, 0.01));
    level.Wait(0.1);
    CHECK(TextOfWindow() == "A short video in 3s");
    BackKey::Get().Press();
    level.Wait(2.8);
    CHECK(TextOfWindow() == "A short video in 1s");
    level.Wait(goesOnAfter);
    CHECK(level.changes == 0);
    level.Wait(0.2);
    CHECK(level.changes == 1);
    level.Wait(6);
    CHECK(level.changes == 1);
    CHECK_FALSE(InterstitialWindow::Get());
    CHECK(PlayerUserStorage::Get().GetData().totalAdRevenue == revenue);
  }
}

TEST_CASE("the announcement speaks the player's language while it still appears") {
  Level level(1);
  Utility::language() = Languages::German;
  REQUIRE(WaitFor([] { return InterstitialWindow::Get(); }, 0.01));
  CHECK_FALSE(IsShowed());
  CHECK(TextOfWindow() == "Kurzes Video in 3Sek.");
}

TEST_CASE("the player goes on, too, when the announcement can't be shown") {
  Log::SetQuiet(true);
  Level level(1, "box");
  REQUIRE(WaitFor([&] { return level.changes > 0; }, 0.01));
  level.Wait(9);
  CHECK(level.changes == 1);
  Log::SetQuiet(false);
}
