#include <span>

#include <doctest/doctest.h>

#include "engine/base/Files.h"
#include "engine/device/Preferences.h"
#include "engine/ui/Text.h"
#include "game/base/BuildNumber.h"
#include "game/base/SettingsStorage.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/LevelUserStorage.h"
#include "game/texts/Localization.h"
#include "level/Level.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "services/Services.h"
#include "services/local/OutsideWorld.h"
#include "stories/Player.h"
#include "ui/loader/FakeLoader.h"
#include "ui/messages/OkInfoWindow.h"

namespace {

constexpr const char* kSteps[] = {
    "FakeLoader showing",
    "Game remote content tools initing",
    "SosStorages initing",
    "Language loading",
    "Creating Hud",
    "Loader showing",
    "FakeLoaderHiding",
    "Consent request",
    "Initing appsflyer",
    "Initing firebase",
    "Initing Amplitude",
    "Starting appsflyer",
    "initing deploy storages",
    "Silence downloading",
    "Social controller starting",
    "Get save command",
    "Init user storage",
    "FB remote config",
    "Initing iap controller",
    "Initing subscription controller",
    "Level and player helpers initing",
    "Launch server communication",
    "Tutorial, moneybox, shop offer controllers initing",
    "Loading level",
    "Loading level",
    "ApplicationController initialize",
    "Licanse window logic",
    "Start comics window",
    "ad boost, token helper, transportHelper initialize",
    "internet controller launching",
    "Many Controllers initing",
    "Loader window hiding",
};
constexpr const char* kEvents[] = {
    "InitStart",        "save_received", "storages_inited",   "level_loaded", "license_window_showed",
    "license_accepted", "time_received", "loading_completed", "InitFinish",
};

void CheckOrder(const std::string& text, std::span<const char* const> expected, const std::string& before,
                const std::string& after) {
  size_t place = 0;
  for (auto* one : expected) {
    CAPTURE(one);
    place = text.find(before + one + after, place);
    REQUIRE(place != std::string::npos);
    ++place;
  }
}

struct Silence : RemoteConfiguration {
  Task<Outcome<>> Fetch(double) override { return TaskSource<Outcome<>>().GetTask(); }
  Task<> Activate() override { return CompletedTask(); }
  double LastFetchTime() const override { return 0; }
  const std::map<std::string, std::string>& Values() const override { return values; }
  Task<Outcome<std::string>> InstallationToken() override { return CompletedTask(Outcome<std::string>()); }
  std::map<std::string, std::string> values;
};

std::string Events(Player& player) {
  return ReadFile(player.home.folder / "services/events.jsonl").value_or("");
}
double Gems() { return PlayerHelper::Get().MyHardProperty().Get().count; }

}  // namespace

TEST_CASE("the game starts step by step, and reports it") {
  Player player;
  CheckOrder(player.home.log, kSteps, "[ LevelController ] ", "\n");
  CheckOrder(Events(player), kEvents, "\"event\":\"", "\"");
  CHECK(PlayerUserStorage::Get().GetData().levelStartTime > 0);
}

TEST_CASE("a new player reads the terms before guests come, and is asked once") {
  Player player;
  player.Kill();
  for (auto& file : std::filesystem::directory_iterator(player.home.folder)) {  // as on a new device
    std::filesystem::remove_all(file);
  }
  player.Start();
  REQUIRE(WaitFor([&] { return player.Sees("accept"); }, 1 / 30.));
  player.Wait(5);
  CHECK_FALSE(Manager::Get()->CanSpawnCustomers);
  player.Look("terms");
  player.WaitForStart();
  CHECK(Manager::Get()->CanSpawnCustomers);
  player.Look("first-moment");

  size_t before = Events(player).size();
  player.KillAndRestart();
  CHECK_FALSE(Events(player).substr(before).contains("license_"));
}

TEST_CASE("the game speaks the player's language from its first picture on") {
  Player player;
  Utility::ChooseLanguage(Languages::German);
  Preferences::Get().Save();
  player.Kill();
  player.Start();
  player.Wait(0.05);
  REQUIRE(FakeLoader::Get());
  CHECK(FakeLoader::Get()->Owner().FindBelow<Text>()->GetText() == "Der Ofen heizt vor…");
  player.WaitForStart();
}

TEST_CASE("who comes back with a new version gets a present, once") {
  Player player;
  CHECK(Gems() == 0);
  PlayerUserStorage::Get().SetVersionNumber(BuildNumber::Number - 1);
  player.KillAndRestart();
  int present = SettingsStorage::Get().GetUpdateHardCount();
  CHECK(present > 0);
  CHECK(Gems() == present);
  player.KillAndRestart();
  CHECK(Gems() == present);
  PlayerUserStorage::Get().SetVersionNumber(BuildNumber::Number + 1);  // another device has it already
  player.KillAndRestart();
  CHECK(Gems() == present);
  CHECK(PlayerUserStorage::Get().GetVersionNumber() == BuildNumber::Number + 1);
}

TEST_CASE("who has played a level that no longer exists goes on in the nearest restaurant") {
  Player player;
  auto& me = PlayerUserStorage::Get();
  me.GetData().level = 99;  // nearer to an event's
  me.GetData().cityID = 9;
  me.UpdateItem(me.GetData());
  PlayerHelper::Get().AddMoney(CurrencyType::Hard, 70, "test");
  double gems = Gems();
  player.KillAndRestart();
  CHECK(Level::Get()->Id() == 12);
  CHECK(PlayerUserStorage::Get().GetData().cityID == 5);
  CHECK(Gems() == gems);

  PlayerUserStorage::Get().GetData().cityID = 9;  // where another version has that level
  PlayerUserStorage::Get().UpdateItem(PlayerUserStorage::Get().GetData());
  player.KillAndRestart();
  CHECK(PlayerUserStorage::Get().GetData().cityID == 5);
}

TEST_CASE("who can't store his progress is told so, and plays on when he can") {
  Player player;
  player.Kill();
  auto database = player.home.folder / "user_1.bin", aside = player.home.folder / "aside";
  std::filesystem::rename(database, aside);
  std::filesystem::create_directory(database);
  player.toleratesErrors = true;
  player.Start();
  REQUIRE(WaitFor([] { return OkInfoWindow::Get(); }, 1 / 30.));
  std::filesystem::remove(database);
  std::filesystem::rename(aside, database);
  player.Wait(1);
  OkInfoWindow::Get()->Hide();
  player.WaitForStart();
}

// The next start finds these rows.
static void KillAndConfigure(Player& player, const std::string& tables) {
  auto values = player.home.folder / "values.json";
  REQUIRE(WriteFile(values, R"({"ActiveKeys": {"items": ["new"]}, "new": {)" + tables + "}}"));
  player.Kill();
  OutsideWorld::Get().configuration = values;
  Preferences::Get().SetInt("ForceUpdateFBConfig", 1);
}

TEST_CASE("the game starts though a service never answers, and a new device keeps the player's remote rows") {
  Player player;
  KillAndConfigure(player, R"("levelStorage": [{"id": 1, "prizeHardCount": 3}])");
  player.Start();
  player.WaitForStart();
  player.Kill();
  Services::Get().remoteConfiguration = std::make_unique<Silence>();
  player.Start();
  player.WaitForStart();
  CHECK(player.home.Logged("No answer yet: the remote configuration"));
  CHECK(LevelHelper::Get().GetCurrentLevel()->prizeHardCount == 3);
}

TEST_CASE("remote values that keep players out do so only until they are corrected") {
  Player player;
  KillAndConfigure(player, R"("levelStorage": [{"id": 1, "path": "nowhere"}])");
  player.toleratesErrors = true;
  player.Start();
  REQUIRE(WaitFor([&] { return player.home.Logged("Level 1 can't be loaded"); }, 1 / 30.));
  player.KillAndRestart(60);
}

TEST_CASE("a remote row that isn't whole costs nobody his restaurant") {
  Player player;
  LevelHelper::Get().AddMoney(1e9);
  auto bench = [] { return Manager::Get()->benches.front(); };
  if (!bench()->isOpened()) bench()->Install();
  while (bench()->Lvl() < 7) bench()->Upgrade();
  constexpr int kEventLevel = 101;
  auto& levels = LevelUserStorage::Get();
  levels.UpdateItem(*levels.GetDataOrCreateNew(kEventLevel, true));
  auto& record = PlayerUserStorage::Get();
  record.GetData().eventLevel = kEventLevel;
  record.UpdateItem(record.GetData());
  KillAndConfigure(player, R"("levelStorage": [{"id": 1, "prizeHardCount": 3, "maxLevel": 0}],
                              "cityStorage": [{"id": 101, "lvls": [101]}])");
  player.Start();
  player.WaitForStart();
  auto prize = [] { return LevelHelper::Get().GetCurrentLevel()->prizeHardCount; };
  CHECK(prize() == 3);
  CHECK(bench()->Lvl() == 7);
  CHECK(LevelUserStorage::Get().GetDataOrCreateNew(kEventLevel, false));
  player.KillAndRestart();  // as if the row had ended the game
  CHECK(prize() != 3);
}
