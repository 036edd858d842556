#include <doctest/doctest.h>

#include "HeardAnalytics.h"
#include "TestBackend.h"
#include "TestHome.h"
#include "app/ApplicationController.h"
#include "app/InternetController.h"
#include "app/StartupInstaller.h"
#include "app/Ticker.h"
#include "engine/device/Browser.h"
#include "engine/device/Network.h"
#include "engine/tasks/Application.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/ScreenRoot.h"
#include "game/GiveRows.h"
#include "game/PlayEvent.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/days/MarathonPoolStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/RunningLevel.h"
#include "ui/loader/LoaderWindow.h"
#include "ui/messages/LicenseWindow.h"
#include "ui/messages/UpdateWindow.h"

namespace {

bool IsLoaderShown() { return LoaderWindow::Get() && !LoaderWindow::Get()->IsHiding(); }
bool SaysThatItIsSlow() {
  auto notices = FindElements(ScreenRoot::Get(), "connectingGO");
  return !notices.empty() && notices[0]->IsActiveInTree();
}

struct RunningGame {
  TestBackend backend;
  TestHome home;
  ApplicationController* controller;

  RunningGame() {
    StartupInstaller::InstallBindings(Scene::Get().Services());
    Give<MarathonStorage>(R"([{"id": 1}])");
    Give<MarathonPoolStorage>(R"([{"id": 1, "days": [1]}])");
    controller = &Scene::Get().Root().AddChild("Application").Add<ApplicationController>();
  }
  Application& Device() { return Run::Get<Application>(); }
  // Features that follow the days have come to the present one.
  static bool IsToday() { return PlayerUserStorage::Get().GetPlayerMarathon().todayFirstLoginTime > 0; }
};

}  // namespace

TEST_CASE("who comes back plays on while the backend tells the time") {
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
  CHECK_FALSE(IsLoaderShown());
  game.Device().SetFocus(true);
  CHECK(active == "no no no yes ");
  CHECK(game.home.Logged("Application resumed: True"));
  CHECK_FALSE(game.IsToday());
  REQUIRE(WaitFor([&] { return game.IsToday(); }));
  CHECK(Utility::IsSetTimeDiffServer());
  CHECK_FALSE(IsLoaderShown());
}

TEST_CASE("the loader covers the game when the backend needs more than a moment") {
  RunningGame game;
  game.controller->Init();
  game.backend.Behave("ping", {.httpStatus = 500});
  for (int i = 0; i < 2; ++i) {  // who is away again meanwhile needs none either
    game.Device().SetFocus(false);
    Pass(0.4);
    game.Device().SetFocus(true);
    Pass(0.4);
    CHECK_FALSE(IsLoaderShown());
  }
  Pass(0.2);
  CHECK(IsLoaderShown());
  game.backend.Behave("ping", {});
  REQUIRE(WaitFor([&] { return game.IsToday(); }, 0.1));
  CHECK_FALSE(IsLoaderShown());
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
  REQUIRE(WaitFor([&] { return game.IsToday(); }));
  CHECK(Utility::GetUnixTime() - Utility::GetClientUnixTime() == 2);
  CHECK_FALSE(IsLoaderShown());
  CHECK_FALSE(UpdateWindow::IsOpenOrLoading());  // it would come out of nowhere
}

TEST_CASE("the loader goes even while the terms of use are open") {
  RunningGame game;
  game.controller->Init();
  LicenseWindow::ShowAsync(WindowPriority::FromClick).Forget();
  REQUIRE(WaitFor([&] { return LicenseWindow::Get(); }));
  game.Device().SetFocus(false);
  game.Device().SetFocus(true);
  REQUIRE(WaitFor([&] { return Utility::IsSetTimeDiffServer(); }));
  CHECK_FALSE(IsLoaderShown());
  CHECK_FALSE(game.IsToday());
}

TEST_CASE("at the start an old version of the game waits for its update") {
  RunningGame game;
  Give<SettingsStorage>(R"([{"id": 0}])");
  game.backend.Behave("ping", {.httpStatus = 500});
  Routines routines;
  auto launch = routines.Start(game.controller->LaunchServerCommunication());
  LoaderWindow::Show(ELoaderAppearanceReason::LoadLevel);
  Pass(3.5);
  CHECK_FALSE(SaysThatItIsSlow());
  Pass(1);
  CHECK(SaysThatItIsSlow());
  game.backend.Behave("ping", {.answer = R"({"state": 2})"});
  REQUIRE(WaitFor([&] { return UpdateWindow::Get(); }, 0.1));
  CHECK(FindElements(ScreenRoot::Get(), "_laterButton")[0]->IsActive() == false);
  Pass(10);
  CHECK(launch.IsRunning());
  UpdateWindow::Get()->Hide();
  Pass(0.1);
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
  for (bool isCovered : {false, true}) {
    if (isCovered) LoaderWindow::Show(ELoaderAppearanceReason::LoadLevel);
    network.assumed = false;
    Loop::Frame(0.1);
    CHECK_FALSE(internet.IsInternetActive());
    CHECK(IsLoaderShown());
    CHECK(SaysThatItIsSlow() == !isCovered);
    network.assumed = true;
    Loop::Frame(0.1);
    CHECK(IsLoaderShown() == isCovered);
    Pass(1);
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
