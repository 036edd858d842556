#include <csignal>
#include <filesystem>

#include <doctest/doctest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "TestHome.h"
#include "engine/base/Files.h"
#include "engine/base/Time.h"
#include "engine/device/SystemQuestions.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Loop.h"
#include "services/Services.h"
#include "services/local/OutsideWorld.h"

namespace {

template <class T>
T Wait(Task<T> task) {
  while (!task.IsOver()) Loop::Frame(0.1);
  return task.Result();
}

}  // namespace

TEST_CASE("environment variables say how the player and the world answer") {
  setenv("RESTAURANT_PAYMENT", "paysLater", 1);
  setenv("RESTAURANT_AGREES", "no", 1);
  setenv("RESTAURANT_WATCHES_TO_END", "perhaps", 1);
  {
    TestHome home;
    auto& world = OutsideWorld::Get();
    CHECK(world.payment == OutsideWorld::Payment::PaysLater);
    CHECK_FALSE(SystemQuestions::Get().playerAgrees);
    CHECK(world.watchesToEnd);
    CHECK(home.Logged("RESTAURANT_WATCHES_TO_END can't be perhaps"));
  }
  for (auto* name : {"RESTAURANT_PAYMENT", "RESTAURANT_AGREES", "RESTAURANT_WATCHES_TO_END"}) unsetenv(name);
}

TEST_CASE("consent is asked for once, and the answer is kept") {
  for (bool agrees : {true, false}) {
    TestHome home;
    OutsideWorld::Get().agrees = agrees;
    CHECK(Wait(PrivacyConsent::Get().Update()));
    auto form = PrivacyConsent::Get().ShowFormIfRequired();
    CHECK_FALSE(Application::Get().HasFocus());
    CHECK(Wait(form));
    CHECK(PrivacyConsent::Get().AllowsAdvertising() == agrees);
    home.Restart();
    CHECK(PrivacyConsent::Get().ShowFormIfRequired().IsDone());
    CHECK(PrivacyConsent::Get().AllowsAdvertising() == agrees);
  }
}

TEST_CASE("the game has the focus again when nothing covers it any more") {
  TestHome home;
  SystemQuestions::Get().secondsToAnswer = 1;
  SystemQuestions::Get().AskPermission("tracking").Forget();
  Loop::Frame(0.5);
  SystemQuestions::Get().AskPermission("notifications").Forget();
  Loop::Frame(0.6);
  CHECK_FALSE(Application::Get().HasFocus());
  Loop::Frame(0.5);
  CHECK(Application::Get().HasFocus());
}

TEST_CASE("events stand in a file, a line each, with the types of their values") {
  TestHome home;
  Time::DriveByHand(1'777'627'800);
  Analytics::Get().Send("InitStart");
  Analytics::Get().SetUserId("17");
  Analytics::Get().Send("upgrade", {{"name", "\"new\"\nsoup"}, {"ID", 3}, {"AdTicketCount", 2.0}});
  home.Restart();
  Time::DriveByHand(1'777'627'800);
  Attribution::Get().SendAdRevenue({.network = "Harbour", .amount = 0.5}, {{"ad_type", "Reward"}});
  CHECK(ReadFile(home.folder / "services/events.jsonl") ==
        R"({"time":"2026-05-01T09:30:00Z","to":"analytics","user":"","event":"InitStart","values":{}}
{"time":"2026-05-01T09:30:00Z","to":"analytics","user":"17","event":"upgrade","values":{"name":"\"new\"\nsoup","ID":3,"AdTicketCount":2.0}}
{"time":"2026-05-01T09:30:00Z","to":"attribution","user":"","event":"ad_revenue","values":{"network":"Harbour","revenue":0.5,"currency":"USD","ad_type":"Reward"}}
)");
}

TEST_CASE("after years of play the file of events is still short") {
  TestHome home;
  auto file = home.folder / "services/events.jsonl";
  std::filesystem::create_directory(file.parent_path());
  WriteFile(file, std::string(6'000'000, ' '));
  Analytics::Get().Send("InitStart");
  CHECK(std::filesystem::file_size(file) < 1000);
}

TEST_CASE("remote values are fetched, activated and kept, and fetched again when they are too old") {
  TestHome home;
  std::string file = home.folder / "offered.json";
  auto begin = [&] {
    Time::DriveByHand(1'800'000'000);
    OutsideWorld::Get().configuration = file;
  };
  begin();
  WriteFile(file, R"({"ActiveKeys": {"items": ["soup"]}, "soup": "{\"value\":1}"})");
  auto& first = RemoteConfiguration::Get();
  CHECK(Wait(first.Fetch()));
  CHECK(first.Values().empty());
  Wait(first.Activate());
  CHECK(first.Values() == std::map<std::string, std::string>{{"ActiveKeys", R"({"items":["soup"]})"},
                                                             {"soup", R"({"value":1})"}});

  home.Restart();
  begin();
  auto& second = RemoteConfiguration::Get();
  WriteFile(file, R"({"soup": ""})");
  CHECK(Wait(second.Fetch()));
  Wait(second.Activate());
  CHECK(second.Values().size() == 2);
  Loop::Frame(2);
  CHECK(Wait(second.Fetch(1)));
  Wait(second.Activate());
  CHECK(second.Values().size() == 1);

  Time::DriveByHand(Time::DeviceUtc() - 86400);  // the device's clock was ahead
  WriteFile(file, "{}");
  CHECK(Wait(second.Fetch()));
  Wait(second.Activate());
  CHECK(second.Values().empty());

  Loop::Frame(2);
  OutsideWorld::Get().areServicesUp = false;
  CHECK_FALSE(Wait(second.Fetch(1)));
  CHECK(second.Values().empty());
}

TEST_CASE("a player who has agreed once is signed in silently") {
  TestHome home;
  CHECK(Wait(SocialSignIn::Get().SignInSilently()) == SignInStatus::Cancelled);
  OutsideWorld::Get().agrees = false;
  CHECK(Wait(SocialSignIn::Get().AskToSignIn()) == SignInStatus::Cancelled);
  CHECK(SocialSignIn::Get().UserId().empty());
  OutsideWorld::Get().agrees = true;
  CHECK(Wait(SocialSignIn::Get().AskToSignIn()) == SignInStatus::Success);
  auto id = SocialSignIn::Get().UserId();
  CHECK_FALSE(id.empty());

  home.Restart();
  CHECK_FALSE(SocialSignIn::Get().IsSignedIn());
  CHECK(Wait(SocialSignIn::Get().SignInSilently()) == SignInStatus::Success);
  CHECK(SocialSignIn::Get().UserId() == id);
}

TEST_CASE("leaderboards keep the player's best score") {
  TestHome home;
  auto& boards = Leaderboards::Get();
  CHECK_FALSE(Wait(boards.AddScore("coins", 5)));  // without a sign-in
  CHECK(Wait(boards.SignInAnonymously()));
  CHECK(Wait(boards.UpdatePlayerName("Zoë")));
  CHECK(Wait(boards.AddScore("coins", 5, {{"level", "3"}}))->score == 5);
  CHECK(Wait(boards.AddScore("coins", 4))->score == 5);
  auto page = Wait(boards.GetScores({.leaderboard = "coins", .includeMetadata = true}));
  REQUIRE(page->entries.size() == 1);
  CHECK(page->entries[0].playerName == "Zoë");
  CHECK(page->entries[0].metadata.at("level") == "3");
  CHECK(Wait(boards.GetScores({.leaderboard = "coins", .players = {"somebody"}}))->entries.empty());
}

TEST_CASE("the start after a crash finds what happened") {
  TestHome home;
  pid_t game = fork();
  if (game == 0) {
    std::signal(SIGFPE, SIG_DFL);  // else this test's own process would tell of a failure
    CrashReports::Get().Start();
    CrashReports::Get().SetUserId("17");
    Log::Info("The soup boils over");
    std::raise(SIGFPE);
    _exit(0);
  }
  int end = 0;
  waitpid(game, &end, 0);
  CHECK(end != 0);
  home.Restart();
  CrashReports::Get().Start();
  CHECK(home.Logged("The game crashed the last time"));
  for (auto& report : std::filesystem::directory_iterator(home.folder / "services/crashes")) {
    auto text = ReadFile(report.path()).value();
    CHECK(text.starts_with("signal 08\nuser 17\n"));
    CHECK(text.find("The soup boils over") != text.npos);
  }
  home.log = "";
  home.Restart();
  CrashReports::Get().Start();
  CHECK_FALSE(home.Logged("crashed"));
}
