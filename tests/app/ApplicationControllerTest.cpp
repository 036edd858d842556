#include <doctest/doctest.h>

#include "HeardAnalytics.h"
#include "TestBackend.h"
#include "TestHome.h"
#include "app/ApplicationController.h"
#include "app/InternetController.h"
#include "app/StartupInstaller.h"
#include "app/Ticker.h"
#include "data/PlayEvent.h"
#include "data/base/ServerTime.h"
#include "data/neighbours/Features.h"
#include "data/neighbours/RunningLevel.h"
#include "data/neighbours/Windows.h"
#include "engine/device/Browser.h"
#include "engine/device/Network.h"
#include "engine/tasks/Application.h"

namespace {

// What stands above the application, as far as it is asked. It tells all that it hears.
struct Surroundings : Windows, MarathonCalendar {
  std::string Heard() { return std::exchange(heard, ""); }

  int reasons = 0;
  bool isLicenseOpen = false;
  std::optional<bool> isUpdateForced;
  TaskSource<> updateClosed;

 private:
  void ShowLoader(ELoaderAppearanceReason reason) override {
    reasons |= int(reason);
    heard += "loader ";
  }
  void HideLoader(ELoaderAppearanceReason reason) override {
    reasons &= ~int(reason);
    heard += "hidden ";
  }
  bool IsLoaderShown() override { return reasons != 0; }
  void SetConnectingActive(bool isActive) override { heard += isActive ? "slow " : ""; }
  Task<> ShowUpdateWindow(bool forceUpdate) override {
    isUpdateForced = forceUpdate;
    return updateClosed.GetTask();
  }
  bool IsLicenseWindowOpen() override { return isLicenseOpen; }
  void InitMarathon() override { heard += "marathon "; }

  std::string heard;
};

struct RunningGame {
  TestBackend backend;
  TestHome home;
  Surroundings around;
  ApplicationController* controller;

  RunningGame() {
    StartupInstaller::InstallBindings(Scene::Get().Services());
    controller = &Scene::Get().Root().AddChild("Application").Add<ApplicationController>();
  }
  Application& Device() { return Run::Get<Application>(); }
};

}  // namespace

TEST_CASE("who comes back waits behind the loader for the backend's time") {
  RunningGame game;
  game.Device().SetFocus(false);
  game.Device().SetFocus(true);
  CHECK_FALSE(ApplicationController::Get());
  CHECK_FALSE(game.home.Logged("Application resumed"));

  game.controller->Init();
  Utility::SetTimeDiffServer(5);
  std::string active;
  auto listening = game.controller->OnAppResume.Subscribe([&](bool is) { active += is ? "yes " : "no "; });
  game.Device().SetPaused(true);
  game.Device().SetFocus(false);
  CHECK_FALSE(Utility::IsSetTimeDiffServer());
  game.Device().SetPaused(false);
  CHECK(game.around.Heard() == "");
  game.Device().SetFocus(true);
  CHECK(active == "no no no yes ");
  CHECK(game.home.Logged("Application resumed: True"));
  CHECK(game.around.Heard() == "loader ");
  REQUIRE(WaitFor([&] { return Utility::IsSetTimeDiffServer(); }));
  CHECK(game.around.Heard() == "hidden marathon ");
}

TEST_CASE("of two quick returns only the second one ends the waiting") {
  RunningGame game;
  game.controller->Init();
  game.backend.Behave("ping", {.delaySeconds = 0.1, .answer = R"({"diffTime": 1})", .times = 1});
  game.Device().SetFocus(false);
  game.Device().SetFocus(true);
  REQUIRE(WaitFor([&] { return game.backend.Requests().size() == 1; }));
  game.backend.Behave("ping", {.delaySeconds = 0.2, .answer = R"({"diffTime": 2, "state": 2})"});
  game.Device().SetFocus(false);
  game.Device().SetFocus(true);
  REQUIRE(WaitFor([&] { return Utility::IsSetTimeDiffServer(); }));
  CHECK(Utility::GetUnixTime() - Utility::GetClientUnixTime() == 2);
  CHECK(game.around.Heard() == "loader loader hidden marathon ");
  CHECK_FALSE(game.around.isUpdateForced);  // it would come out of nowhere
}

TEST_CASE("the loader goes even while the terms of use are open") {
  RunningGame game;
  game.controller->Init();
  game.around.isLicenseOpen = true;
  game.Device().SetFocus(false);
  game.Device().SetFocus(true);
  REQUIRE(WaitFor([&] { return Utility::IsSetTimeDiffServer(); }));
  CHECK(game.around.Heard() == "loader hidden ");
}

TEST_CASE("at the start an old version of the game waits for its update") {
  RunningGame game;
  game.backend.Behave("ping", {.httpStatus = 500});
  Routines routines;
  auto launch = routines.Start(game.controller->LaunchServerCommunication());
  Pass(3.5);
  CHECK(game.around.Heard() == "");
  Pass(1);
  CHECK(game.around.Heard() == "slow ");
  game.backend.Behave("ping", {.answer = R"({"state": 2})"});
  REQUIRE(WaitFor([&] { return game.around.isUpdateForced.has_value(); }, 0.1));
  CHECK(*game.around.isUpdateForced);
  Pass(10);
  CHECK(launch.IsRunning());
  game.around.updateClosed.TrySetResult();
  CHECK_FALSE(launch.IsRunning());
}

TEST_CASE("the end of the game is told, and that it was in an event") {
  RunningGame game;
  std::string heard;
  Services::Get().analytics = std::make_unique<HeardAnalytics>(heard);
  PlayEvent(EEventType::StoryMode);
  bool hasQuit = false;
  auto listening = game.controller->OnAppQuit.Subscribe([&] { hasQuit = true; });
  game.Device().Quit();
  CHECK(hasQuit);
  CHECK(heard == "EventEnterState state='event_exit' eventCityId=900 schedullerId=900 AdTicketCount=0\n");
}

TEST_CASE("only addresses of pages are opened") {
  RunningGame game;
  game.controller->OpenUrl("https://example.org/us");
  game.controller->OpenUrl("file:///etc/passwd");
  CHECK(Browser::Get().LastOpened() == "https://example.org/us");
}

TEST_CASE("without a network the loader covers the game, unless it does so already") {
  RunningGame game;
  auto& network = Network::Get();
  network.assumed = true;
  auto& internet = Scene::Get().Root().AddChild("Internet").Add<InternetController>();
  std::string states;
  auto listening = internet.OnInternetState.Subscribe([&](bool is) { states += is ? "on " : "off "; });
  internet.Launch();
  for (int reasons : {0, 2}) {
    game.around.reasons = reasons;
    network.assumed = false;
    Loop::Frame(0.1);
    CHECK_FALSE(internet.IsInternetActive());
    CHECK(game.around.Heard() == (reasons ? "" : "loader slow "));
    network.assumed = true;
    Loop::Frame(0.1);
    CHECK(game.around.Heard() == "hidden ");
  }
  CHECK(states == "on off on off on ");
}

TEST_CASE("the game ticks every second and every ten seconds") {
  TestHome home;
  Mistakes::endTheGame = false;
  Scene::Get().Root().AddChild("Ticker").Add<Ticker>();
  int ticks = 0, longTicks = 0;
  auto counting = Ticker::OnTick().Subscribe([&] { ++ticks; });
  auto countingLong = Ticker::On10STick().Subscribe([&] { ++longTicks; });
  Pass(9.9);
  CHECK(ticks == 9);
  CHECK(longTicks == 0);
  Pass(11);
  CHECK(ticks == 20);
  CHECK(longTicks == 2);
  Mistakes::endTheGame = true;
}
