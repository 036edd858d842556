#include <doctest/doctest.h>

#include "game/GiveRows.h"
#include "game/benches/BenchUserStorage.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/UpgradeUserStorage.h"
#include "level/LevelController.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "level/benches/UpgradeManager.h"
#include "stories/Player.h"
#include "ui/loader/LoaderWindow.h"

namespace {

// The first bench and the cheapest upgrade.
void Build() {
  LevelHelper::Get().AddMoney(1e6);
  Manager::Get()->benches.front()->Install();
  auto* cheapest = UpgradeManager::Get().GetNotOpenedUpgrades().front();
  UpgradeManager::Get().Upgrade(*cheapest);
}

double Money() { return LevelHelper::Get().MyCurrencyProperty().Get().ToPower(0); }
double Gems() { return PlayerHelper::Get().MyHardProperty().Get().count; }

struct Told : Subscriber {
  Told() {
    auto& levels = LevelController::Get();
    levels.OnNextLevel.Subscribe(this, [this] { events += "next "; });
    levels.OnLevelChanged.Subscribe(this, [this] { events += "changed "; });
    levels.OnLevelGameObjectLoaded.Subscribe(this, [this] { events += "loaded "; });
  }
  std::string Take() { return std::exchange(events, ""); }
  std::string events;
};

void WaitForLoader(Player& player) {
  player.Wait(0.1);
  REQUIRE(WaitFor([] { return !LoaderWindow::Get(); }, 1 / 30.));
}

// An advertisement may come first.
void PassLevel(Player& player) {
  int passed = Level::Get()->Id();
  LevelController::Get().GoNextLevel(false);
  LevelController::Get().GoNextLevel(false);  // a second tap passes no second level
  REQUIRE(WaitFor([&] { return Level::Get() && Level::Get()->Id() != passed; }, 1 / 30.));
  WaitForLoader(player);
}

}  // namespace

TEST_CASE("a passed level pays its prize and is forgotten, and the next one begins fresh") {
  Player player;
  Told told;
  Build();
  double gems = Gems();
  PassLevel(player);
  CHECK(told.Take() == "next changed loaded ");
  CHECK(Gems() == gems + 2);
  CHECK(PlayerUserStorage::Get().GetLevel() == 2);
  CHECK(Level::Get()->Id() == 2);
  CHECK(Money() == 0);
  CHECK(BenchUserStorage::Get().All().Count() == 0);
  CHECK(UpgradeUserStorage::Get().All().Count() == 0);
  CHECK_FALSE(player.Sees("connectingGO"));
  player.Look("second-level");

  Build();
  LevelStorage::Get().RowToChange(2)->prizeHardCount = 5;
  PassLevel(player);  // its prize is a chest, and nothing else
  CHECK(Gems() == gems + 2);
  CHECK(PlayerUserStorage::Get().GetChestsInStockCount(1) == 1);

  player.KillAndRestart();
  CHECK(Level::Get()->Id() == 3);
  CHECK(BenchUserStorage::Get().All().Count() == 0);
}

TEST_CASE("a passed level is forgotten, too, when the game is killed on the way to the next one") {
  Player player;
  for (int frames : {0, 2, 4}) {
    CAPTURE(frames);
    Build();
    int passed = Level::Get()->Id();
    LevelController::Get().LoadNextLevel(false);
    player.Wait(frames / 30.);
    player.KillAndRestart();
    CHECK(Level::Get()->Id() == passed + 1);
    CHECK(Money() == 0);
    CHECK(BenchUserStorage::Get().All().Count() == 0);
    CHECK(UpgradeUserStorage::Get().All().Count() == 0);
    CHECK(LevelUserStorage::Get().GetDataOrCreateNew(passed, false) == nullptr);
  }
}

TEST_CASE("behind the last restaurant a new round begins") {
  Player player;
  LevelController::Get().LoadLevelByIndex(6);
  WaitForLoader(player);
  CHECK(Level::Get()->Id() == 6);
  auto& me = PlayerUserStorage::Get().GetData();
  CHECK(me.cityID == 2);
  CHECK(me.cityPassed == std::vector{1});
  PassLevel(player);
  CHECK(Level::Get()->Id() == 7);
  CHECK(me.cityID == 4);
  LevelController::Get().LoadLevelByIndex(12);
  WaitForLoader(player);
  PassLevel(player);
  CHECK(Level::Get()->Id() == 1);
  CHECK(me.cityID == 1);

  // A city without levels leads there too.
  CityData last = *CityStorage::Get().GetObjectByID(1);
  last.nextCity = 3;
  CityStorage::Get().UpdateItemByRemoteConfig(last);
  LevelController::Get().LoadLevelByIndex(3);
  WaitForLoader(player);
  PassLevel(player);
  CHECK(Level::Get()->Id() == 1);
  CHECK(me.cityID == 1);
}

TEST_CASE("the player visits the event's level, and both levels keep what was built") {
  Player player;
  Told told;
  auto& levels = LevelController::Get();
  levels.SwitchEventState(false);  // no event runs
  WaitForLoader(player);
  CHECK(told.Take() == "");

  Give<EventScheduleStorage>(R"([{"id": 900, "cityNom": 101, "startTimeDate": "2025-12-01 00:00:00",
                                  "endTimeDate": "2026-03-01 00:00:00"}])");
  EventScheduleController::Get().Init();
  Build();
  double money = Money();
  levels.SwitchEventState(false);
  WaitForLoader(player);
  CHECK(told.Take() == "changed loaded ");
  CHECK(LevelIsInEventState::IsInEvent());
  CHECK(Level::Get()->Id() == 101);
  CHECK(Money() == 0);
  player.Look("event-level");
  Build();

  levels.SwitchEventState(true);
  WaitForLoader(player);
  CHECK_FALSE(LevelIsInEventState::IsInEvent());
  CHECK(Level::Get()->Id() == 1);
  CHECK(Money() == money);
  CHECK(Manager::Get()->benches.front()->isOpened());
  levels.SwitchEventState(true);  // he is there already
  WaitForLoader(player);
  CHECK(told.Take() == "changed loaded ");

  levels.SwitchEventState(false);  // the same event as before
  WaitForLoader(player);
  CHECK(Manager::Get()->benches.front()->isOpened());
  CHECK(UpgradeManager::Get().GetCountOfOpennedUpgrades() == 1);

  player.KillAndRestart();
  CHECK(Level::Get()->Id() == 1);
}
