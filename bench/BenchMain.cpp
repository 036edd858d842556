// Measures what a player would feel. Times depend on the machine, so each is also told as a ratio to work of
// the same run:
//
//   cmake --build build/release --target bench && build/release/bench
//
// Or only some parts, as `bench memory people`: see kParts.
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <functional>
#include <random>
#include <thread>

#include <fcntl.h>
#include <malloc.h>
#include <sys/wait.h>
#include <unistd.h>

#include "backend/LocalBackend.h"
#include "engine/animation/Figure.h"
#include "engine/base/Mistakes.h"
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
#include "services/Settings.h"

namespace {

constexpr const char* kOnlyStart = "only-start";  // the word for a process that does just that
constexpr int kPhoneWidth = 1080, kPhoneHeight = 2340;

using Clock = std::chrono::steady_clock;
using namespace std::chrono_literals;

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
double SortingTime() {
  std::minstd_rand random;
  std::vector<unsigned> numbers(100'000);
  return Milliseconds(15, [&] {
    for (auto& number : numbers) number = unsigned(random());
    std::ranges::sort(numbers);
  });
}

void Tell(const std::string& what, double milliseconds, double yardstick, const char* of) {
  std::printf("%-52s %8.3f ms   %7.3f x %s\n", what.c_str(), milliseconds, milliseconds / yardstick, of);
}
void Tell(const std::string& what, double milliseconds) {
  static const double sortingTime = SortingTime();
  Tell(what, milliseconds, sortingTime, "sorting 100,000 numbers");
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

// A new player's is nearly empty.
void ShowWholeHud() {
  for (auto* hud : FindElements(ScreenRoot::Get(), "mainCanvas")) hud->Destroy();
  Templates::Get().Create("HUD", ScreenRoot::Get())->SetActive(true);
}

// Until it can be played.
struct StartedGame {
  Run run;
  Game game;
  StartedGame() {
    while (!game.TapToStart()) Loop::Frame(1 / 60.);
  }
};

std::unique_ptr<GraphicsDevice> OpenDevice() {
  // All but the pixels: Mesa's own driver for measuring takes each call and draws nothing.
  setenv("GALLIUM_NOOP", "true", true);
  auto device = GraphicsDevice::Open({.width = kPhoneWidth, .height = kPhoneHeight, .offscreen = true});
  if (!device) throw std::runtime_error("the graphics can't be opened");
  return device;
}

struct DrawnGame : StartedGame {
  std::unique_ptr<GraphicsDevice> device = OpenDevice();
  GameScreen screen{*device};
  DrawnGame() {
    Loop::On(Step::Layout, [this] { screen.Fit(); });
    Loop::On(Step::Draw, [this] { screen.Draw(); });
    ShowWholeHud();
  }
};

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
void TellStart() {
  auto program = std::filesystem::read_symlink("/proc/self/exe");
  auto start = program.string() + " " + kOnlyStart;
  Tell("start until the game can be played (aim 120 ms)", Milliseconds(5, [&] {
         ForgetFiles(program.parent_path().parent_path() / "content");
         ForgetFiles(Settings().home);
         if (std::system(start.c_str()) != 0) throw std::runtime_error("the game doesn't start");
       }));
}

void TellRestaurant() {
  StartedGame game;
  Tell("an hour of the restaurant in time-lapse (aim 250 ms)", Milliseconds(1, [] {
         for (int i = 0; i < 36'000; ++i) Loop::Frame(0.1);
       }));
}

void TellPeople() {
  DrawnGame game;
  auto frame = [] { Loop::Frame(1 / 60.); };
  double empty = Milliseconds(300, frame);
  auto strollers = AddStrollers(150, false);
  Milliseconds(60, frame);  // until all are on their way
  Tell("150 people who give way, a frame", std::max(0., Milliseconds(600, frame) - empty));
  Tell("the same, of a hundred frames the slowest", std::max(0., Milliseconds(600, frame, 0.99) - empty));
  for (auto* stroller : strollers) stroller->Destroy();
  frame();
  AddStrollers(150, true);
  Tell("frame with 150 more people (aim 0.5 ms)", Milliseconds(300, frame));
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

void TellWindows() {
  DrawnGame game;
  Paintbox::Get().sprites.letsLargeOnesComeLate = true;
  double slowest = 0;
  std::string slowestName;
  OpenAllWindows([&](const std::string& name) {
    double time = Milliseconds(1, [] { Loop::Frame(1 / 60.); });
    if (time > slowest) slowestName = name;
    slowest = std::max(slowest, time);
  });
  Tell("slowest first opening, " + slowestName + " (aim 16 ms)", slowest);
  auto& layer = ScreenRoot::Get().AddChild<Element>("bubbles");
  Tell("150 bench bubbles made from their template", Milliseconds(9, [&] {
         for (int i = 0; i < 150; ++i) Templates::Get().Create("BenchUpgradeBubble", layer);
       }));
}

// All that a game takes but the graphics driver, whose pictures are counted, when the player is back at the
// restaurant for a while.
void TellMemory() {
  constexpr auto kRest = 15s;
  StartedGame game;
  ScreenRoot::Get().SetWindow({kPhoneWidth, kPhoneHeight}, {});
  ShowWholeHud();
  auto& sprites = Paintbox::Get().sprites;
  const auto frame = [&] {
    Loop::Frame(1 / 60.);
    ScreenRoot::Get().Paint();
    for (auto& upload : sprites.TakeUploads()) upload.Levels();
  };
  OpenAllWindows([&](const std::string&) { frame(); });
  for (auto end = Clock::now() + kRest; Clock::now() < end; std::this_thread::sleep_for(10ms)) frame();
  malloc_trim(0);  // as the game does
  std::ifstream numbers("/proc/self/statm");
  double all = 0, resident = 0;
  numbers >> all >> resident;
  constexpr double kPage = 4. * SpriteAtlas::kPageSize * SpriteAtlas::kPageSize * 4 / 3;  // with its levels
  double bytes = resident * double(sysconf(_SC_PAGESIZE)) + sprites.PageCount() * kPage;
  std::printf("%-52s %8.0f MB\n", "memory after all windows (aim 80 MB)", bytes / 1e6);
}

template <class S>
void AddRecords(int count) {
  DBHelper::Provider().BeginTransaction();
  for (int id = 1; id <= count; ++id) S::Get().GetDataOrCreateNew(id, true);
  DBHelper::Provider().CommitTransaction();
}

void TellRecords() {
  StartedGame game;
  AddRecords<BenchUserStorage>(300);
  AddRecords<UpgradeUserStorage>(600);
  AddRecords<QuestUserStorage>(300);
  AddRecords<ShopSlotUserDataStorage>(200);
  auto& modules = Scene::Get().Services().Get<DataManagement::IStoragesContainer>();
  Tell("a late player's whole save, once a minute",
       Milliseconds(50, [&] { SavesData::Collect(modules).Forget(); }));

  auto& benches = BenchUserStorage::Get();
  auto& bench = *benches.GetDataOrCreateNew(11, true);
  SqliteConnection bare(std::filesystem::path(Settings().home) / "bare.sqlite");
  bare.Execute("CREATE TABLE IF NOT EXISTS rows (id INTEGER PRIMARY KEY NOT NULL, DATA TEXT NOT NULL)");
  std::string row = bench.PrepareToSave().second;
  auto statement = bare.Prepare("INSERT OR REPLACE INTO rows VALUES (11, ?)");
  double bareWrite = Milliseconds(2000, [&] {
    statement.Bind(row);
    statement.Step();
    statement.Reset();
  });
  Tell("a record written (aim 1.2 x)", Milliseconds(2000, [&] { benches.UpdateItem(bench); }), bareWrite,
       "the same row written by bare SQLite");
}

struct Part {
  std::string name;
  void (*measure)();
};
const std::vector<Part> kParts{{"start", TellStart},           {"memory", TellMemory},
                               {"restaurant", TellRestaurant}, {"people", TellPeople},
                               {"windows", TellWindows},       {"records", TellRecords}};

// Each has a game of its own in a process of its own: a part that fails leaves the others alone.
bool Measure(const Part& part) {
  std::fflush(stdout);  // else the child would print it again
  pid_t child = fork();
  if (child == 0) {
    part.measure();
    std::fflush(stdout);
    std::_Exit(0);
  }
  int status = 0;
  waitpid(child, &status, 0);
  if (status != 0) std::printf("%s: failed\n", part.name.c_str());
  return status == 0;
}

}  // namespace

int main(int count, char** words) {
  mallopt(M_ARENA_MAX, 1);  // as the game does
  Log::SetQuiet(true);
  Mistakes::endTheGame = true;
  const std::vector<std::string> wanted(words + 1, words + count);
  if (wanted == std::vector<std::string>{kOnlyStart}) {
    StartedGame game;
    std::_Exit(0);
  }

  auto home = std::filesystem::temp_directory_path() / ("restaurant-bench-" + std::to_string(getpid()));
  std::filesystem::create_directories(home);
  LocalBackend backend;
  setenv("RESTAURANT_HOME", home.c_str(), true);
  setenv("RESTAURANT_BACKEND", backend.Address().c_str(), true);
  bool isMeasured = true;
  for (auto& part : kParts) {
    if (wanted.empty() || std::ranges::count(wanted, part.name)) isMeasured &= Measure(part);
  }
  std::filesystem::remove_all(home);
  return isMeasured ? 0 : 1;
}
