#include <csignal>
#include <filesystem>
#include <thread>

#include <SDL.h>
#include <doctest/doctest.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/base/Time.h"
#include "engine/device/Browser.h"
#include "engine/device/Clipboard.h"
#include "engine/device/DeviceFolders.h"
#include "engine/device/DeviceInfo.h"
#include "engine/device/DeviceScreen.h"
#include "engine/device/HomeLock.h"
#include "engine/device/LocalNotifications.h"
#include "engine/device/Network.h"
#include "engine/device/Preferences.h"
#include "engine/device/SystemQuestions.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Loop.h"

namespace {

struct Home {
  std::string path =
      (std::filesystem::temp_directory_path() / ("device-test-" + std::to_string(getpid()))).string();
  Home() { std::filesystem::remove_all(path); }
  ~Home() { std::filesystem::remove_all(path); }
};

struct Start {  // of the game on a device
  Run run;
  explicit Start(const Home& home) { DeviceFolders::Get().SetHome(home.path); }
};

}  // namespace

TEST_CASE("preferences that can't be written are tried again, and a killed write leaves nothing for ever") {
  Home home;
  Start start(home);
  std::string file = home.path + "/preferences.json";
  std::filesystem::create_directories(file + "/in its place");
  Run::Get<Preferences>().SetInt("lang", 4);
  Loop::Frame(0.01);
  std::filesystem::remove_all(file);
  Loop::Frame(1);
  CHECK_FALSE(std::filesystem::exists(file));  // not with each frame
  Loop::Frame(5);
  CHECK(ReadFile(file).value_or("").contains("lang"));

  WriteFile(home.path + "/cache/half.unfinished", "{");
  RemoveUnfinishedFiles(home.path);
  CHECK_FALSE(std::filesystem::exists(home.path + "/cache/half.unfinished"));
  CHECK(std::filesystem::exists(file));
}

TEST_CASE("the screen may go dark while the game is minimised") {
  Run run;
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy");
  REQUIRE(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0);
  DeviceScreen::Get().KeepAwake(true);
  CHECK_FALSE(SDL_IsScreenSaverEnabled());
  Application::Get().SetPaused(true);
  CHECK(SDL_IsScreenSaverEnabled());
  Application::Get().SetPaused(false);
  CHECK_FALSE(SDL_IsScreenSaverEnabled());
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

TEST_CASE("only one game at a time has a home") {
  Home home;
  for (int i = 0; i < 2; ++i) {
    HomeLock game(home.path);
    CHECK_FALSE(game.IsTaken());
    CHECK(HomeLock(home.path).IsTaken());
    CHECK_FALSE(HomeLock(home.path + "/other").IsTaken());
  }
}

TEST_CASE("preferences keep their values and types over a restart") {
  Home home;
  {
    Start start(home);
    auto& preferences = Preferences::Get();
    preferences.SetInt("lang", 4);
    preferences.SetFloat("music", -6);
    preferences.SetText("name", "Zoë \"the\" cook\n");
    preferences.SetInt("gone", 1);
    preferences.Remove("gone");
    Loop::Frame(0.01);
  }
  Start start(home);
  auto& preferences = Preferences::Get();
  CHECK(preferences.GetInt("lang") == 4);
  CHECK(preferences.GetFloat("music") == -6);
  CHECK(preferences.GetText("name") == "Zoë \"the\" cook\n");
  CHECK_FALSE(preferences.Has("gone"));
  CHECK(preferences.GetInt("music", 7) == 7);
  CHECK(preferences.GetText("nothing", "default") == "default");
}

TEST_CASE("a kill at any moment leaves whole preferences") {
  for (int milliseconds : {15, 18, 23, 31, 40}) {
    Home home;
    pid_t game = fork();
    if (game == 0) {
      Start start(home);
      auto& preferences = Preferences::Get();
      for (int i = 1;; ++i) {
        preferences.SetInt("count", i);
        preferences.SetText("text", std::string(100'000, 'a') + std::to_string(i));
        preferences.Save();
      }
    }
    std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds));
    while (!std::filesystem::exists(home.path + "/preferences.json")) std::this_thread::yield();
    kill(game, SIGKILL);
    waitpid(game, nullptr, 0);

    Start start(home);
    auto& preferences = Preferences::Get();
    int count = preferences.GetInt("count");
    CHECK(count > 0);
    CHECK(preferences.GetText("text") == std::string(100'000, 'a') + std::to_string(count));
  }
}

TEST_CASE("without a home folder preferences last as long as the run") {
  {
    Run run;
    Preferences::Get().SetInt("lang", 4);
    Loop::Frame(0.01);
    CHECK(Preferences::Get().GetInt("lang") == 4);
  }
  Run run;
  CHECK_FALSE(Preferences::Get().Has("lang"));
}

TEST_CASE("numbers are written as the system's language does") {
  Run run;
  auto& device = DeviceInfo::Get();
  for (auto [language, text, grouped] : {std::tuple{"en-US", "1234.5", "1,234.5"},
                                         {"de", "1234,5", "1.234,5"},
                                         {"zh-TW", "1234.5", "1,234.5"}}) {
    CAPTURE(language);
    device.language = language;
    CHECK(device.NumberText(1234.5, 2) == text);
    CHECK(device.ParseNumber(text) == 1234.5);
    CHECK(device.ParseNumber(grouped) == 1234.5);
    CHECK_FALSE(device.ParseNumber("1.5 c"));
  }
}

TEST_CASE("a device keeps its id") {
  Home home, other;
  other.path += "-other";
  std::string id;
  {
    Start start(home);
    id = DeviceInfo::Get().Id();
    CHECK(id.size() == 32);
  }
  {
    Start start(home);
    CHECK(DeviceInfo::Get().Id() == id);
  }
  Start start(other);
  CHECK(DeviceInfo::Get().Id() != id);
}

TEST_CASE("only plain addresses of the web and of the store are opened") {
  Run run;
  auto& browser = Browser::Get();
  browser.storeScheme = "market";
  Log::SetQuiet(true);
  for (std::string good :
       {"https://play.example/terms?a=1&b=%20", "http://127.0.0.1:80", "market://details?id=1"}) {
    CAPTURE(good);
    CHECK(browser.Open(good));
    CHECK(browser.LastOpened() == good);
  }
  for (std::string bad :
       {"", "file:///etc/passwd", "javascript:alert(1)", "https://", "http:///x", "--help", "https://a b",
        "https://a\"b", "https://a`id`", "https://a\nb", "https://-x", "HTTPS"}) {
    CAPTURE(bad);
    CHECK_FALSE(browser.Open(bad));
  }
  Log::SetQuiet(false);
}

TEST_CASE("the system's questions take the focus and answer as told") {
  Run run;
  auto& questions = SystemQuestions::Get();
  auto& application = Application::Get();
  for (bool agrees : {true, false}) {
    questions.playerAgrees = agrees;
    auto answer = questions.AskPermission("notifications");
    CHECK_FALSE(application.HasFocus());
    Loop::Frame(0.5);
    CHECK_FALSE(answer.IsOver());
    Loop::Frame(0.6);
    CHECK(answer.Result() == agrees);
    CHECK(application.HasFocus());
  }
  CHECK(questions.Asked().size() == 2);
}

TEST_CASE("notifications can be read from outside, with their times, until they are removed") {
  Home home;
  {
    Start start(home);
    Time::DriveByHand(0, 3600);
    auto& notifications = LocalNotifications::Get();
    notifications.AddChannel({.id = "main", .name = "Main", .description = ""});
    LocalNotification soup{.id = 3, .channel = "main", .time = 1'800'000'000, .title = "Soup's ready"};
    notifications.Schedule(soup);
    soup.title = "Soup's cold";
    notifications.Schedule(soup);
  }
  std::string file = ReadFile(home.path + "/notifications.json").value();
  CHECK(file.find("Soup's cold") != file.npos);
  CHECK(file.find("Soup's ready") == file.npos);
  CHECK(file.find("\"due\": \"2027-01-15 09:00:00\"") != file.npos);

  Start start(home);
  auto& notifications = LocalNotifications::Get();
  REQUIRE(notifications.All().size() == 1);
  CHECK(notifications.All()[0].id == 3);
  notifications.RemoveAll();
  CHECK(ReadFile(home.path + "/notifications.json").value().find("Soup") == file.npos);
}

TEST_CASE("clipboard and network work without a display") {
  Run run;
  Clipboard::Get().SetText("uid");
  CHECK(Clipboard::Get().Text() == "uid");
  Network::Get().assumed = false;
  CHECK_FALSE(Network::Get().IsReachable());
}
