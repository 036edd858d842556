#include <set>

#include <doctest/doctest.h>

#include "game/level/LevelHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/CityStorage.h"
#include "level/LevelNews.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "level/benches/UpgradeManager.h"
#include "stories/Player.h"
#include "ui/WindowController.h"

// With all that can be bought, and every crate open.
static void BuildEverything() {
  LevelHelper::Get().AddMoney(1e70);
  for (auto& bench : Manager::Get()->benches) {
    bench->Install();
    while (bench->Lvl() < LevelHelper::Get().GetMaxBenchLevel()) bench->Upgrade();
    bench->OnBoxClick();
  }
  auto upgrades = UpgradeManager::Get().GetNotOpenedUpgrades();
  for (auto* upgrade : upgrades) UpgradeManager::Get().Upgrade(*upgrade);
}

TEST_CASE("there is life in every level") {
  for (int level : {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 101, 102}) {
    CAPTURE(level);
    Player player;
    auto& record = PlayerUserStorage::Get();
    record.GetData().level = level;
    record.GetData().cityID = CityStorage::Get().GetCityByLevel(level);
    record.UpdateItem(record.GetData());
    player.KillAndRestart();
    BuildEverything();
    std::set<int> dishes;
    Subscriber listener;
    LevelNews::Get().dishSold.Subscribe(&listener,
                                        [&](const Order& dish) { dishes.insert(dish.bench->Id()); });
    size_t all = Manager::Get()->benches.size();
    for (int minute = 0; minute < 3 || (minute < 15 && dishes.size() < all); ++minute) player.Wait(60, 0.1);
    CHECK(dishes.size() == all);
    for (auto& windows = WindowController::Get(); windows.AnyWindowIsOpened(); player.Wait(1))
      windows.HideAllOpenedWindows();
    player.Look("life-" + std::to_string(level));
  }
}
