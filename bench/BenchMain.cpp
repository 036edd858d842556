// Measures what a player would feel. Times depend on the machine, so each is also told as a ratio to work of
// the same run:
//
//   cmake --build build/release --target bench && build/release/bench
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <functional>
#include <random>

#include <fcntl.h>
#include <unistd.h>

#include "backend/LocalBackend.h"
#include "engine/animation/Figure.h"
#include "engine/content/Content.h"
#include "engine/device/DeviceFolders.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Scene.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/Paintbox.h"
#include "engine/ui/ScreenRoot.h"
#include "engine/ui/Templates.h"
#include "game/benches/BenchUserStorage.h"
#include "game/quests/QuestUserStorage.h"
#include "game/restaurants/UpgradeUserStorage.h"
#include "game/shop/ShopSlotUserDataStorage.h"
#include "level/LevelScene.h"
#include "main/Game.h"
#include "main/GameScreen.h"
#include "modules/data_management/IStoragesContainer.h"
#include "server/SavesData.h"

namespace {

constexpr int kPhoneWidth = 1080, kPhoneHeight = 2340;

using Clock = std::chrono::steady_clock;

// The middle one of several runs, in milliseconds, or one nearer to the slowest.
double Milliseconds(int runs, const std::function<void()>& work, double rank = 0.5) {
  std::vector<double> times;
  for (int i = 0; i < runs; ++i) {
    auto start = Clock::now();
    work();
    times.push_back(std::chrono::duration<double, std::milli>(Clock::now() - start).count());
  }
  std::ranges::sort(times);
  return times[size_t(runs * rank)];
}

// What every processor can do, to compare machines by.
double Yardstick() {
  std::minstd_rand random;
  std::vector<unsigned> numbers(100'000);
  return Milliseconds(15, [&] {
    for (auto& number : numbers) number = unsigned(random());
    std::ranges::sort(numbers);
  });
}

void Tell(const char* what, double milliseconds, double yardstick, const char* of) {
  std::printf("%-46s %8.3f ms   %7.3f x %s\n", what, milliseconds, milliseconds / yardstick, of);
}

// Somebody who walks about in the restaurant for ever.
class Stroller : public Component {
 public:
  Ref<NavigationAgent> agent;
  void OnFirstFrame() override { StartRoutine(Stroll()); }

 private:
  Routine<> Stroll() {
    auto& dice = Run::Get<std::minstd_rand>();
    for (;;) {
      agent->SetDestination({float(dice() % 9) - 4, 0, float(dice() % 30) - 12});
      do co_await NextFrame();
      while (!agent->HasArrived());
    }
  }
};

std::vector<SceneObject*> AddStrollers(int count, bool areShown) {
  auto people = Content::Get().Load<AnimatorPlan>("animations/people.motion");
  std::vector<SceneObject*> strollers;
  for (int i = 0; i < count; ++i) {
    auto& person = Scene::Get().Root().AddChild("stroller");
    person.SetPosition({float(i % 7) - 3, 0, float(i % 13)});
    if (areShown) {
      auto& figure = person.Add<Figure>();
      figure.Show(ModelLibrary::Get().Make("person.crowd"));
      figure.Use(people);
      figure.GetAnimator().SetFloat("Speed", 4);
    }
    auto& agent = person.Add<NavigationAgent>();
    person.Add<Stroller>().agent = &agent;
    strollers.push_back(&person);
  }
  return strollers;
}

void WaitForStart(Game& game) {
  while (!game.TapToStart()) Loop::Frame(1 / 60.);
}

[[noreturn]] void StartOnly() {
  Run run;
  Game game;
  WaitForStart(game);
  std::_Exit(0);
}

// The system keeps files that were read lately in its memory.
void ForgetFiles(const std::filesystem::path& folder) {
  for (auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
    if (!entry.is_regular_file()) continue;
    int file = open(entry.path().c_str(), O_RDONLY);
    posix_fadvise(file, 0, 0, POSIX_FADV_DONTNEED);
    close(file);
  }
}

// As after a tap on the game's icon: a new process, and nothing has been read yet.
double ColdStart(const std::string& program, const std::filesystem::path& home) {
  return Milliseconds(5, [&] {
    ForgetFiles(std::filesystem::path(program).parent_path().parent_path() / "content");
    ForgetFiles(home);
    if (std::system((program + " start").c_str()) != 0) std::puts("the game doesn't start");
  });
}

// A new player's is nearly empty.
void ShowWholeHud() {
  for (auto* hud : FindElements(ScreenRoot::Get(), "mainCanvas")) hud->Destroy();
  Templates::Get().Create("HUD", ScreenRoot::Get())->SetActive(true);
}

// Opens each window once, as the game does; the player looks at it for a second.
void OpenAllWindows(const std::function<void(const std::string& window)>& frame) {
  for (auto& [file, about] : Run::Get<Content>().BuiltIn().files) {
    if (!file.starts_with("templates/windows/")) continue;
    std::string name = std::filesystem::path(file).stem();
    if (name == "HUD" || name.starts_with("UILayer")) continue;  // others need the one that is there
    auto reading = Templates::Get().Prepare(file);
    while (!reading.IsDone()) frame(name);
    Ref<Element> window = Templates::Get().Create(file, ScreenRoot::Get());
    window->SetActive(true);
    for (int i = 0; i < 60; ++i) frame(name);
    if (window) window->Destroy();  // some go by themselves
  }
}

void TellSlowestOpening(double yardstick) {
  double slowest = 0;
  std::string slowestName;
  OpenAllWindows([&](const std::string& name) {
    double time = Milliseconds(1, [] { Loop::Frame(1 / 60.); });
    if (time > slowest) slowestName = name;
    slowest = std::max(slowest, time);
  });
  Tell(("slowest first opening, " + slowestName + " (aim 30 ms)").c_str(), slowest, yardstick, "yardstick");
}

// All that a game takes but the graphics driver, whose pictures are counted.
int TellMemory() {
  Run run;
  Game game;
  WaitForStart(game);
  ScreenRoot::Get().SetWindow({kPhoneWidth, kPhoneHeight}, {});
  ShowWholeHud();
  auto& sprites = Paintbox::Get().sprites;
  OpenAllWindows([&](const std::string&) {
    Loop::Frame(1 / 60.);
    ScreenRoot::Get().Paint();
    for (auto& upload : sprites.TakeUploads()) upload.Levels();
  });
  std::ifstream numbers("/proc/self/statm");
  double all = 0, resident = 0;
  numbers >> all >> resident;
  constexpr double kPage = 4. * SpriteAtlas::kPageSize * SpriteAtlas::kPageSize * 4 / 3;  // with its levels
  double bytes = resident * double(sysconf(_SC_PAGESIZE)) + sprites.PageCount() * kPage;
  std::printf("%-46s %8.0f MB\n", "memory after all windows (aim 200 MB)", bytes / 1e6);
  return 0;
}

template <class S>
void AddRecords(int count) {
  DBHelper::Provider().BeginTransaction();
  for (int id = 1; id <= count; ++id) S::Get().GetDataOrCreateNew(id, true);
  DBHelper::Provider().CommitTransaction();
}

}  // namespace

int main(int count, char** words) {
  Log::SetQuiet(true);
  if (count > 1 && words[1] == std::string("start")) StartOnly();
  if (count > 1) return TellMemory();
  auto home = std::filesystem::temp_directory_path() / ("restaurant-bench-" + std::to_string(getpid()));
  std::filesystem::create_directories(home);
  double yardstick = Yardstick();
  std::printf("%-46s %8.3f ms\n", "yardstick: sorting 100,000 numbers", yardstick);

  LocalBackend backend;
  setenv("RESTAURANT_HOME", home.c_str(), true);
  setenv("RESTAURANT_BACKEND", backend.Address().c_str(), true);
  Tell("start until the game can be played", ColdStart(words[0], home), yardstick, "yardstick");
  std::fflush(stdout);
  if (std::system((std::string(words[0]) + " memory").c_str()) != 0) std::puts("the game doesn't start");

  // All but the pixels: Mesa's own driver for measuring takes each call and draws nothing.
  setenv("GALLIUM_NOOP", "true", true);
  Run run;
  Game game;
  WaitForStart(game);
  Tell("an hour of the restaurant in time-lapse (aim 1 s)",
       Milliseconds(1,
                    [] {
                      for (int i = 0; i < 36'000; ++i) Loop::Frame(0.1);
                    }),
       yardstick, "yardstick");

  auto device = GraphicsDevice::Open({.width = kPhoneWidth, .height = kPhoneHeight, .offscreen = true});
  if (!device) return 1;
  GameScreen screen(*device);
  Loop::On(Step::Layout, [&] { screen.Fit(); });
  Loop::On(Step::Draw, [&] { screen.Draw(); });
  auto frame = [] { Loop::Frame(1 / 60.); };
  ShowWholeHud();
  double empty = Milliseconds(300, frame);
  {
    auto strollers = AddStrollers(150, false);
    Milliseconds(60, frame);  // until all are on their way
    Tell("150 people who give way, a frame", std::max(0., Milliseconds(600, frame) - empty), yardstick,
         "yardstick");
    Tell("the same, of a hundred frames the slowest", std::max(0., Milliseconds(600, frame, 0.99) - empty),
         yardstick, "yardstick");
    for (auto* stroller : strollers) stroller->Destroy();
    Loop::Frame(1 / 60.);
  }
  AddStrollers(150, true);
  Tell("frame with 150 more people (aim 2 ms)", Milliseconds(300, frame), yardstick, "yardstick");

  Paintbox::Get().sprites.letsLargeOnesComeLate = true;
  TellSlowestOpening(yardstick);
  auto& layer = ScreenRoot::Get().AddChild<Element>("bubbles");
  Tell("150 bench bubbles made from their template",
       Milliseconds(9,
                    [&] {
                      for (int i = 0; i < 150; ++i) Templates::Get().Create("BenchUpgradeBubble", layer);
                    }),
       yardstick, "yardstick");
  layer.Destroy();

  AddRecords<BenchUserStorage>(300);
  AddRecords<UpgradeUserStorage>(600);
  AddRecords<QuestUserStorage>(300);
  AddRecords<ShopSlotUserDataStorage>(200);
  auto& modules = Scene::Get().Services().Get<DataManagement::IStoragesContainer>();
  Tell("a late player's whole save, once a minute",
       Milliseconds(50, [&] { SavesData::Collect(modules).Forget(); }), yardstick, "yardstick");

  auto& benches = BenchUserStorage::Get();
  auto& bench = *benches.GetDataOrCreateNew(11, true);
  SqliteConnection bare(home / "bare.sqlite");
  bare.Execute("CREATE TABLE IF NOT EXISTS rows (id INTEGER PRIMARY KEY NOT NULL, DATA TEXT NOT NULL)");
  std::string row = bench.PrepareToSave().second;
  auto statement = bare.Prepare("INSERT OR REPLACE INTO rows VALUES (11, ?)");
  double bareWrite = Milliseconds(2000, [&] {
    statement.Bind(row);
    statement.Step();
    statement.Reset();
  });
  Tell("a record written (aim 1.5)", Milliseconds(2000, [&] { benches.UpdateItem(bench); }), bareWrite,
       "the same row written by bare SQLite");
  std::filesystem::remove_all(home);
}
