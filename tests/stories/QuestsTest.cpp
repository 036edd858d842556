#include <cmath>

#include <doctest/doctest.h>

#include "engine/ui/Tap.h"
#include "game/money/PlayerHelper.h"
#include "game/quests/QuestUserStorage.h"
#include "game/restaurants/LevelHelper.h"
#include "hud/bubbles/BenchUpgradeBubble.h"
#include "level/LevelController.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "stories/Player.h"
#include "ui/loader/LoaderWindow.h"

namespace {

void GoToSecondLevel(Player& player) {
  LevelController::Get().LoadLevelByIndex(2);
  REQUIRE(WaitFor([] { return Level::Get() && Level::Get()->Id() == 2; }, 1 / 30.));
  player.Wait(0.1);
  REQUIRE(WaitFor([] { return !LoaderWindow::Get(); }, 1 / 30.));
}

double Gems() { return PlayerHelper::Get().MyHardProperty().Get().count; }
double Coins() { return LevelHelper::Get().MyCurrencyProperty().Get().ToPower(0); }
Bench& FirstBench() { return *Manager::Get()->benches.front(); }

}  // namespace

TEST_CASE("one small goal follows the other, and what it brought survives a kill") {
  Player player;
  CHECK_FALSE(player.Sees("questView"));  // the first restaurant has none
  GoToSecondLevel(player);

  REQUIRE(player.WaitToSee("questView"));
  CHECK(player.Reads("questView.title") == "Open: " + FirstBench().Name());
  CHECK(player.Reads("questView.progressText") == "0/1");
  player.Look("story-quest-new");

  LevelHelper::Get().AddMoney(1e6);
  REQUIRE(player.Tap("questView"));  // leads to the bench
  player.Wait(1);
  player.Look("story-quest-help");
  REQUIRE(player.Tap("installButton"));
  player.Wait(1);
  FirstBench().OnBoxClick();
  REQUIRE(player.WaitToSee("questView.rewardStateGO"));
  player.Look("story-quest-done");

  double gems = Gems();
  REQUIRE(player.Tap("questView.rewardStateGO"));
  CHECK(Gems() == gems + 1);
  CHECK(player.Reads("questView.title") == FirstBench().Name() + ": reach level 15");
  player.Look("story-quest-claimed");
  player.KillAndRestart();
  CHECK(Gems() == gems + 1);
  REQUIRE(player.WaitToSee("questView"));
  CHECK(player.Reads("questView.title") == FirstBench().Name() + ": reach level 15");

  // Ten seconds' income, as it was when the goal was reached
  while (FirstBench().Lvl() < 15) FirstBench().Upgrade();
  double income = Manager::Get()->GetTotalSumPerSecond(EBenchRevenueConditionType::Any);
  while (FirstBench().Lvl() < 30) FirstBench().Upgrade();
  REQUIRE(player.WaitToSee("questView.rewardStateGO"));
  player.Look("story-quest-income");
  double coins = Coins();
  REQUIRE(player.Tap("questView.rewardStateGO"));
  player.Look("story-quest-coins");
  CHECK(Coins() == coins + std::trunc(income * 10));
  player.KillAndRestart();
  CHECK(Coins() >= coins + std::trunc(income * 10));
  REQUIRE(player.WaitToSee("questView"));
  CHECK(player.Reads("questView.title") == "Open: " + Manager::Get()->benches[1]->Name());
}
