// From a restaurant that is complete to the next one, by taps.
#include <doctest/doctest.h>

#include "equipment/chests/ChestWidget.h"
#include "game/chests/ChestHelper.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "level/LevelController.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "level/benches/UpgradeManager.h"
#include "map/LevelSplash.h"
#include "map/MapWindow.h"
#include "map/NextLevelButton.h"
#include "map/NextLevelWindow.h"
#include "stories/Player.h"
#include "ui/loader/LoaderWindow.h"

namespace {

void CompleteLevel() {
  LevelHelper::Get().AddMoney(1e80);
  for (auto& bench : Manager::Get()->benches) {
    bench->Install();
    while (bench->Lvl() < LevelHelper::Get().GetMaxBenchLevel()) bench->Upgrade();
  }
}

int LevelNow() { return PlayerUserStorage::Get().GetLevel(); }

bool WaitForNextLevel(Player& player, int level) {
  return WaitFor([level] { return LevelNow() == level && !LoaderWindow::Get(); }, 1 / 30.) &&
         player.WaitToSee("congratsGO");
}

}  // namespace

TEST_CASE("the map shows what is left to do, and goes again") {
  Player player;
  REQUIRE(player.Tap("_levelText"));
  REQUIRE(player.WaitToSee("_mapLevelBubble"));
  player.Wait(1);
  CHECK(player.Reads("_mapLevelBubble._levelName") == "Pier café");
  CHECK(player.Reads("_task") == "All dishes to level 25");
  player.Look("map-early");
  REQUIRE(player.Tap("_levels.touch", 2));
  CHECK(player.Reads("_closedText") == "Finish Pier café first");
  player.Tap("_claimButton");
  player.Wait(3);
  CHECK(LevelNow() == 1);
  REQUIRE(player.Tap("_backButton"));
  player.Wait(1);
  CHECK_FALSE(MapWindow::Get());

  auto opensMap = [&] {
    player.Tap("_levelText");
    return MapWindow::IsOpenOrLoading();
  };
  NextLevelButton::Get()->StartWait();
  player.Wait(0.6);
  NextLevelButton::Get()->StartWait();
  player.Wait(0.6);
  CHECK_FALSE(opensMap());
  player.Wait(0.5);
  CHECK(opensMap());
  REQUIRE(player.WaitToSee("_mapLevelBubble"));
  MapWindow::Get()->Hide();
  player.Wait(1);

  NextLevelWindow::ShowAsync(WindowPriority::FromClick).Forget();
  REQUIRE(player.WaitToSee("goNext"));
  player.Tap("goNext");
  player.Wait(1);
  CHECK(NextLevelWindow::Get());
}

TEST_CASE("a complete restaurant leads over the map to the next, whose prize then flies to the player") {
  Player player;
  CompleteLevel();
  REQUIRE(player.WaitToSee("ideal"));
  player.Look("level-complete");
  REQUIRE(player.Tap("toNextButton"));  // the rest of the party comes at once
  CHECK_FALSE(MapWindow::IsOpenOrLoading());
  REQUIRE(player.Tap("toNextButton"));
  player.Tap("toNextButton");
  REQUIRE(player.WaitToSee("_mapLevelBubble"));
  player.Wait(1);
  player.Look("map-complete");
  REQUIRE(player.Tap("_claimButton"));
  player.Tap("_claimButton");
  player.Tap("_levels.touch");  // restaurants hop under the finger and still let the player go
  player.Wait(0.8);
  player.Look("map-way");
  REQUIRE(WaitForNextLevel(player, 2));
  CHECK_FALSE(MapWindow::Get());
  auto& stillToFly = PlayerHelper::Get().MyHardWithholdProperty();
  CHECK(stillToFly.Get().count == 2);
  player.Look("level-next");
  REQUIRE(player.Tap("startButton"));
  player.Wait(3);
  CHECK(stillToFly.Get().count == 0);
  CHECK(player.Reads("_levelText") == "1-2");
}

TEST_CASE("the dock opens the level's upgrades; what is bought there works after a restart") {
  Player player;
  LevelHelper::Get().AddMoney(1000);
  size_t count = UpgradeManager::Get().GetNotOpenedUpgrades().size();
  REQUIRE(player.Tap("dock.myLockedButton"));
  REQUIRE(player.WaitToSee("scrollView"));
  REQUIRE(player.Tap("scrollView.btn"));
  player.KillAndRestart();
  CHECK(UpgradeManager::Get().GetNotOpenedUpgrades().size() == count - 1);
  CHECK(LevelHelper::Get().MyCurrencyProperty().Get() < 1000);
}

TEST_CASE("a chest that was won is counted when it has flown to the others") {
  Player player;
  constexpr int kChest = 1;
  ChestHelper::AddChest(kChest, 1, false);
  LevelSplashWindowWithFood::ShowAsync(false, LevelStorage::Get().GetObjectByID(2), WindowPriority::FromClick)
      .Forget();
  REQUIRE(player.WaitToSee("_rewardPanel"));
  CHECK(ChestWidget::Get()->GetOpenableCount(kChest) == 0);
  REQUIRE(player.Tap("startButton"));
  player.Wait(0.6);
  player.Look("chest-flies");
  player.Wait(2.5);
  CHECK(ChestWidget::Get()->GetOpenableCount(kChest) == 1);
}

TEST_CASE("behind the last restaurant a new round begins") {
  Player player;
  LevelSplash::Show(false, LevelStorage::Get().GetObjectByID(12), WindowPriority::FromClick);
  REQUIRE(player.WaitToSee("newRoundGO"));
  player.Wait(3);
  player.Look("new-round");
  CHECK_FALSE(player.Sees("congratsGO"));
}

TEST_CASE("behind a city's last restaurant a car leaves for the next city, whose map opens by itself") {
  Player player;
  LevelController::Get().LoadLevelByIndex(3);
  REQUIRE(WaitFor([] { return Level::Get() && Level::Get()->Id() == 3 && !LoaderWindow::Get(); }, 1 / 30.));
  CompleteLevel();
  REQUIRE(player.WaitToSee("toNextButton"));
  player.Wait(3);
  REQUIRE(player.Tap("toNextButton"));
  REQUIRE(player.WaitToSee("_mapLevelBubble"));
  player.Wait(1);
  REQUIRE(player.Tap("_claimButton"));
  auto isNewMap = [&] {
    player.Tap("continueGo");  // a story is told on the way
    return player.Reads("cityName") == "Lantern hill" && player.Sees("_levels");
  };
  REQUIRE(WaitFor(isNewMap, 1 / 30.));
  player.Wait(0.5);
  player.Look("map-next-city");
  CHECK_FALSE(player.Sees("_mapLevelBubble"));
  CHECK(player.WaitToSee("congratsGO"));  // when the map has gone
  CHECK_FALSE(MapWindow::Get());
  CHECK(LevelNow() == 4);
}

TEST_CASE("the longer a restaurant took for its benches, the fewer were slower") {
  struct Row {
    int seconds, level, benches;
    float percent;
  };
  for (auto [seconds, level, benches, percent] :
       {Row{4800, 3, 8, 50}, {0, 3, 8, 99}, {-50, 3, 8, 99}, {2'000'000'000, 3, 8, 10}, {600, 1, 5, 62}})
    CHECK(LevelSplashWindow::GetLevelPassSpeed(seconds, level, benches) == percent);
}
