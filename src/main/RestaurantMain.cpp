// The game as a program: its window, its frames and its end.
#include <chrono>
#include <csignal>
#include <cstdlib>
#include <thread>

#include <SDL.h>
#include <fmt/format.h>
#include <malloc.h>

#include "engine/audio/Sound.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/base/Run.h"
#include "engine/content/Content.h"
#include "engine/content/Sprite.h"
#include "engine/device/HomeLock.h"
#include "engine/device/Preferences.h"
#include "engine/input/SystemEvents.h"
#include "engine/objects/Scene.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Background.h"
#include "engine/tasks/Loop.h"
#include "engine/tasks/Routine.h"
#include "engine/ui/Paintbox.h"
#include "main/Game.h"
#include "main/GameScreen.h"
#include "services/Settings.h"

using Clock = std::chrono::steady_clock;

// A window may set the pace by itself; offscreen nothing does. A minimised game only waits for answers. So
// does one that closes, but the player waits with it.
static void RunFrames() {
  constexpr std::chrono::duration<double> kFrame(1 / 60.), kMinimised(1 / 10.);
  auto& application = Application::Get();
  for (auto last = Clock::now(); !application.IsQuitting();) {
    auto now = Clock::now();
    Loop::Frame(std::chrono::duration<double>(now - last).count());
    last = now;
    auto pace = application.IsPaused() && !application.IsClosing() ? kMinimised : kFrame;
    std::this_thread::sleep_until(now + std::chrono::duration_cast<Clock::duration>(pace));
  }
}

static Routine<> SaveFirstPicture(Game& game, GameScreen& screen) {
  auto picture = Settings::Get().home + "/screenshot.png";
  fmt::print(stderr,
             "There is no display: the game draws offscreen until Ctrl+C ends it. Its first picture: {}\n",
             picture);
  co_await Until([&] { return game.TapToStart(); });
  co_await Seconds(1);
  screen.SaveNextFrame(picture);
}

// The log file has everything. Errors are always printed.
static void PrintOnlyWarnings() {
  Log::SetQuiet(true);
  Log::Listen([](const LogEntry& entry) {
    if (entry.level == LogEntry::Warning) fmt::print(stderr, "warning: {}\n", entry.text);
  });
}

// What windows and their pictures took stays at hand for the next ones, but not for ever. Seldom: whoever
// needs memory meanwhile has to wait.
static Routine<> GiveBackMemory() {
  for (;;) {
    co_await RealSeconds(60);
    co_await InBackground([] { malloc_trim(0); });
  }
}

static void TellThatItRuns(bool hasDisplay) {
  constexpr const char* text = "The game is already running.";
  Log::Error("{}", text);
  if (hasDisplay) SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, "Restaurant", text, nullptr);
}

// True: it is to begin anew.
static bool Play(GraphicsDevice& device, bool hasDisplay) {
  Run run;
  PrintOnlyWarnings();
  SystemEvents::Begin();
  if (hasDisplay) Sound::Get().OpenDevice();  // else nobody listens
  GameScreen screen(device);
  Paintbox::Get().sprites.letsLargeOnesComeLate = true;
  Loop::On(Step::Input, [&] { screen.Fit(); });  // before anybody asks how large the window is
  Loop::On(Step::Draw, [&] {
    if (!Application::Get().IsPaused()) screen.Draw();  // else nobody sees it
  });
  Game game;
  if (auto pan = Content::Get().Load<Sprite>("Icons/cooking.png")) device.SetIcon(pan->image.Read(0));
  Routines routines;
  routines.Start(GiveBackMemory());
  if (!hasDisplay) routines.Start(SaveFirstPicture(game, screen));
  RunFrames();
  Scene::Get().DestroyAll();  // whoever hears of his end may still save
  Preferences::Get().Save();
  return Application::Get().IsRestarting();
}

int main() {
  mallopt(M_ARENA_MAX, 1);  // memory that one thread gives back serves all
  // Who closes the terminal loses nothing. With nohup the game goes on.
  if (std::signal(SIGHUP, SIG_IGN) != SIG_IGN) std::signal(SIGHUP, [](int) { std::raise(SIGTERM); });
  bool hasDisplay = std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY");
  std::string folder = Settings().home;
  HomeLock home(folder);
  if (home.IsTaken()) {
    TellThatItRuns(hasDisplay);
    return 1;
  }
  RemoveUnfinishedFiles(folder);
  auto device = GraphicsDevice::Open({.title = "Restaurant", .offscreen = !hasDisplay});
  if (!device) return 1;
  hasDisplay = !device->IsOffscreen();  // the one that is named may be gone
  while (Play(*device, hasDisplay)) {
  }
}
