#include <chrono>
#include <doctest/doctest.h>
#include <iostream>
#include "data/player/PlayerUserStorage.h"
#include "data/tables/CityStorage.h"
#include "engine/animation/Figure.h"
#include "engine/ui/ScreenRoot.h"
#include "hud/bubbles/BaseBubble.h"
#include "hud/HUD.h"
#include "level/LevelNews.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "level/benches/UpgradeManager.h"
#include "level/tables/Table.h"
#include "rules/LevelHelper.h"
#include "stories/Player.h"

TEST_CASE("tmp bubbles") {
  int level = std::getenv("LEVEL") ? atoi(std::getenv("LEVEL")) : 1;
  Player player;
  auto& record = PlayerUserStorage::Get();
  record.GetData().level = level;
  record.GetData().cityID = CityStorage::Get().GetCityByLevel(level);
  if (level > 3) record.GetData().cityPassed = {1};
  record.UpdateItem(record.GetData());
  player.KillAndRestart();
  player.toleratesErrors = true;
  auto& manager = *Manager::Get();
  LevelHelper::Get().AddMoney(1e70);
  for (auto& bench : manager.benches) {
    bench->Install();
    while (bench->Lvl() < LevelHelper::Get().GetMaxBenchLevel()) bench->Upgrade();
    bench->OnBoxClick();
  }
  auto upgrades = UpgradeManager::Get().GetNotOpenedUpgrades();
  for (auto* upgrade : upgrades) UpgradeManager::Get().Upgrade(*upgrade);
  LevelNews::Get().dishSold.Subscribe(&manager, [&](const Order&) { manager.MakeTipsForce(); });
  player.Wait(60, 0.1);
  for (int i = 0; i < 4; ++i) {
    player.Wait(4);
    player.Look("f" + std::to_string(i));
  }
  auto measure = [&](const char* what) {
    auto start = std::chrono::steady_clock::now();
    for (int i = 0; i < 1200; ++i) Loop::Frame(1 / 60.);
    double ms = std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count() / 1200;
    std::vector<Figure*> people;
    Scene::Get().Root().CollectBelow(people);
    std::vector<BaseBubble*> bubbles;
    ScreenRoot::Get().CollectBelow(bubbles);
    std::cerr << what << " " << ms << " ms a frame, people " << people.size() << " bubbles " << bubbles.size() << "\n";
  };
  measure("all");
  HUD::Get()->popupLayer->DestroyChildren();
  HUD::Get()->popupLayer->SetActive(false);
  measure("no layer");
  HUD::Get()->Owner().SetActive(false);
  measure("no hud");
}
