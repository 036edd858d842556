// The game and its backend as programs, started as `./run` does.
#include <array>
#include <csignal>
#include <cstdlib>
#include <filesystem>
#include <functional>
#include <set>
#include <thread>

#include <doctest/doctest.h>
#include <fcntl.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include "KeepPicture.h"
#include "TestHome.h"
#include "engine/base/Files.h"
#include "game/player/PlayerUserStorage.h"

namespace fs = std::filesystem;

namespace {

// A busy machine needs long, but not for ever.
bool WaitUntil(const std::function<bool()>& condition) {
  constexpr int kMostSeconds = 600;
  for (int i = 0; i < kMostSeconds * 20; ++i) {
    if (condition()) return true;
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
  }
  return false;
}

// Ends with the test, and the backend with it, whatever happens.
class Program {
 public:
  Program(const fs::path& home, const char* display)
      : picture(home / "screenshot.png"), output(home / "output.txt") {
    fs::remove(picture);
    prctl(PR_SET_CHILD_SUBREAPER, true);  // its backend is waited for, too
    game = fork();
    if (game != 0) return;
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    std::signal(SIGHUP, SIG_DFL);  // the tests may run with nohup
    int file = open(output.c_str(), O_CREAT | O_TRUNC | O_WRONLY, S_IRUSR | S_IWUSR);
    dup2(file, STDOUT_FILENO);
    dup2(file, STDERR_FILENO);
    setenv("RESTAURANT_HOME", home.c_str(), true);
    for (auto* name : {"DISPLAY", "WAYLAND_DISPLAY", "RESTAURANT_BACKEND", "RESTAURANT_CONTENT_MAIN"})
      unsetenv(name);
    if (display) setenv("DISPLAY", display, true);
    auto programs = fs::canonical("/proc/self/exe").parent_path();
    execl("scripts/start", "start", programs.c_str(), nullptr);
    _exit(127);
  }
  ~Program() {
    if (!HasEnded()) kill(game, SIGKILL);
    while (wait(nullptr) > 0) {
    }
  }

  Image FirstPicture() {
    WaitUntil([this] { return fs::exists(picture) || HasEnded(); });
    return Image::FromPng(ReadFile(picture).value_or(""));
  }
  // Closes its terminal. Whether it ended in order.
  bool End() {
    if (!HasEnded()) kill(game, SIGHUP);
    return WaitUntil([this] { return HasEnded(); }) && status == 0;
  }
  std::string Output() const { return ReadFile(output).value_or(""); }

 private:
  bool HasEnded() { return hasEnded = hasEnded || waitpid(game, &status, WNOHANG) == game; }

  fs::path picture, output;
  pid_t game = 0;
  int status = 0;
  bool hasEnded = false;
};

// Of those who look alike only one counts.
size_t ColoursIn(const Image& picture, int fromRow, int toRow) {
  std::set<std::array<int, 3>> colours;
  for (auto* pixel = picture.At(0, fromRow); pixel != picture.At(0, toRow); pixel += 4)
    colours.insert({pixel[0] / 16, pixel[1] / 16, pixel[2] / 16});
  return colours.size();
}

void CheckShowsRestaurant(const Image& picture) {
  constexpr int kBalances = 90, kDock = 870;
  constexpr size_t kLeastColours = 60;
  REQUIRE(picture.height == 960);
  CHECK(ColoursIn(picture, 0, kBalances) > kLeastColours);
  CHECK(ColoursIn(picture, kBalances, kDock) > kLeastColours);
  CHECK(ColoursIn(picture, kDock, picture.height - 1) > kLeastColours);
}

}  // namespace

TEST_CASE("the game starts without a display, ends when it is told to and goes on with what it had") {
  TestHome home;
  auto start = [&home](const char* name, const char* display) {
    Program program(home.folder, display);
    auto picture = program.FirstPicture();
    bool endsInOrder = program.End();
    INFO(program.Output());
    KeepPicture(picture, name);
    CheckShowsRestaurant(picture);
    CHECK(std::ranges::count(program.Output(), '\n') < 5);
    REQUIRE(endsInOrder);
    auto letters = fs::status(home.folder / "backend.sqlite").permissions();
    CHECK((letters & (fs::perms::group_all | fs::perms::others_all)) == fs::perms::none);
    home.Restart();
    PlayerUserStorage::Get().InitItems();
    return PlayerUserStorage::Get().GetLicenseAcceptedTime();
  };
  int acceptedTerms = start("program-first", nullptr);
  CHECK(acceptedTerms > 0);
  CHECK(start("program-again", ":gone") == acceptedTerms);  // else they were asked for once more
}

TEST_CASE("a home folder that can't be written ends the start with one sentence") {
  auto programs = fs::canonical("/proc/self/exe").parent_path().string();
  auto command = "RESTAURANT_BACKEND= RESTAURANT_HOME=/dev/null/home scripts/start '" + programs + "' 2>&1";
  auto* start = popen(command.c_str(), "r");
  REQUIRE(start);
  std::array<char, 1000> output{};
  size_t length = fread(output.data(), 1, output.size(), start);
  CHECK(pclose(start) != 0);
  CHECK(std::string(output.data(), length) ==
        "Nothing can be kept in /dev/null/home: Not a directory. RESTAURANT_HOME can name another folder.\n");
}
