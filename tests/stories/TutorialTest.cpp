#include <doctest/doctest.h>

#include "game/restaurants/UpgradeUserStorage.h"
#include "hud/buttons/LockedButtonController.h"
#include "level/LevelController.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "stories/Newcomer.h"

using enum TutorialUnlockButtonType;

static Bench& FirstBench() { return *Manager::Get()->benches.front(); }

static void BringTo(int level) {
  while (FirstBench().Lvl() < level) FirstBench().Upgrade(false, true);
}

static bool IsOpen(TutorialUnlockButtonType type) {
  return LockedButtonController::Get().IsButtonsUnlocked(type);
}

TEST_CASE("a newcomer is led to his first bench, its upgrades and those of the restaurant") {
  Newcomer player;
  for (auto type : {UpgradeButton, BoostButton, ShopButton, BoostWindowButton, RelicWindowButton}) {
    CAPTURE(int(type));
    CHECK_FALSE(IsOpen(type));
  }
  CHECK(player.Learns(1));
  CHECK(FirstBench().isOpened());
  CHECK(player.Learns(2));
  BringTo(3);
  CHECK(player.Learns(3));
  CHECK(UpgradeUserStorage::Get().IsAnyUpgradeBought());
  CHECK(IsOpen(UpgradeButton));
}

TEST_CASE("in the second restaurant he is led to the quest, a bench and a present of time") {
  Newcomer player;
  LevelController::Get().LoadLevelByIndex(2);
  player.Wait(3);
  CHECK(player.Learns(19));
  CHECK(player.Learns(5));
  CHECK(FirstBench().isOpened());
  player.Wait(1);  // its lock springs open
  CHECK(IsOpen(ShopButton));
  BringTo(4);
  CHECK(player.Learns(20));
  CHECK(IsOpen(BoostWindowButton));
}
