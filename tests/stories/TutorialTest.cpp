#include <doctest/doctest.h>

#include "engine/objects/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Tap.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/ActiveTutorial.h"
#include "game/relics/RelicHelper.h"
#include "game/restaurants/UpgradeUserStorage.h"
#include "hud/HUD.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "hud/buttons/LockedButtonController.h"
#include "level/LevelController.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "stories/Newcomer.h"
#include "tutorial/Tutorial3dArrow.h"
#include "tutorial/TutorialBubble.h"
#include "tutorial/TutorialController.h"

using enum TutorialUnlockButtonType;

static Bench& FirstBench() { return *Manager::Get()->benches.front(); }

static void BringTo(int level) {
  while (FirstBench().Lvl() < level) FirstBench().Upgrade(false, true);
}

// All their levels together.
static void RaiseBenchesTo(int sum) {
  for (auto& bench : Manager::Get()->benches) {
    auto IsEnough = [&] { return Manager::Get()->GetTablesLevelSum() >= sum; };
    if (!IsEnough() && !bench->isOpened()) bench->Install();
    while (!IsEnough() && bench->Lvl() < LevelHelper::Get().GetMaxBenchLevel()) bench->Upgrade(false, true);
  }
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
  CHECK(player.Learns(Lesson::InstallBenchFirstLevel));
  CHECK(FirstBench().isOpened());
  CHECK(player.Learns(Lesson::UpgradeBenchFirstLevel));
  BringTo(3);
  CHECK(player.Learns(Lesson::UnlockUpgrades));
  CHECK(UpgradeUserStorage::Get().IsAnyUpgradeBought());
  CHECK(IsOpen(UpgradeButton));
  player.isKilled = false;
  CHECK(player.FollowsUntil([] { return !WindowController::Get().AnyWindowIsOpened(); }, 20));
}

TEST_CASE("on the way to the second restaurant he finds a boost, and the map") {
  Newcomer player;
  TutorialController::Get()->SkipTutorial({Lesson::RoadToSecondLevel, Lesson::QuestsOpen});
  LevelHelper::Get().AddMoney(1e9);
  FirstBench().Install();
  BringTo(9);
  player.Wait(1);
  player.Look("tutorial-next-goal");
  CHECK(TutorialBubble::Get());
  auto& bubbles = *BubbleLayerController::Get();
  bubbles.SetUpgradeBubbleBench(FirstBench());
  BringTo(10);
  player.Wait(1);
  CHECK(bubbles.BenchBubbleIsActive());  // he may be about to buy the next level
  player.Wait(1);
  CHECK_FALSE(bubbles.BenchBubbleIsActive());  // it would cover the arrow over the new crate
  BringTo(20);
  FirstBench().OnBoxClick();
  REQUIRE(WaitFor([] { return TutorialHole::Get().IsTutorialHoleCut(); }, 1 / 30.));
  CHECK_FALSE(ElementOf(*TutorialBubble::Get()).isTouchable);  // only one lesson speaks
  CHECK(player.FollowsUntil([] { return BoostUserStorage::Get().GetAdBonusTime() != 0; }));
  CHECK(IsOpen(BoostButton));
  constexpr int kAll = 1000;
  RaiseBenchesTo(kAll);
  CHECK(player.Learns(Lesson::RoadToSecondLevel));
  CHECK(player.FollowsUntil([] { return LevelHelper::Get().GetCurrentLevel()->id == 2; }));
}

TEST_CASE("who leaves the crates closed finds the boost all the same") {
  Newcomer player;
  TutorialController::Get()->SkipTutorial({Lesson::RoadToSecondLevel});
  LevelHelper::Get().AddMoney(1e9);
  FirstBench().Install();
  BringTo(20);
  player.Wait(3);
  CHECK(IsOpen(BoostButton));
}

TEST_CASE("in the second restaurant he is led to the quest, a bench and a present of time") {
  Newcomer player;
  LevelController::Get().LoadLevelByIndex(2);
  player.Wait(3);
  CHECK(player.Learns(Lesson::QuestsOpen));
  CHECK(player.Learns(Lesson::InstallBenchSecondLevel));
  CHECK(FirstBench().isOpened());
  player.Wait(1);  // its lock springs open
  CHECK(IsOpen(ShopButton));
  BringTo(4);
  CHECK(player.Learns(Lesson::FreeSkipTime));
  CHECK(IsOpen(BoostWindowButton));
}

TEST_CASE("his first relic brings tips") {
  Newcomer player;
  LevelController::Get().LoadLevelByIndex(2);
  player.Wait(3);
  TutorialController::Get()->SkipTutorial({Lesson::TipsRelicTutorial});
  LevelHelper::Get().AddMoney(1e30);
  RaiseBenchesTo(84);
  player.Wait(1);
  CHECK_FALSE(player.FollowsUntil([] { return IsOpen(RelicWindowButton); }, 3));
  RaiseBenchesTo(85);
  CHECK(player.Learns(Lesson::TipsRelicTutorial));
  CHECK(RelicHelper::GetValue(RelicType::TipsChance) > 0);
  player.isKilled = false;
  CHECK(player.FollowsUntil([] { return ActiveTutorial::Get().id == ActiveTutorial::kNone; }));
}

TEST_CASE("in later restaurants an arrow leads to the first dish once it can be paid") {
  Player player;
  LevelController::Get().LoadLevelByIndex(3);
  player.Wait(3);
  LevelHelper::Get().AddMoney(FirstBench().InstallPrice());
  player.Wait(0.5);
  auto FindArrow = [] { return Scene::Get().Root().FindBelow<Tutorial3dArrow>(); };
  REQUIRE(WindowController::Get().AnyWindowIsOpened());  // an offer
  CHECK_FALSE(FindArrow());
  WindowController::Get().HideAllOpenedWindows();
  player.Wait(1);
  player.Look("tutorial-first-dish");
  CHECK(FindArrow());
  FirstBench().Install();
  player.Wait(0.1);
  CHECK_FALSE(FindArrow());
}

TEST_CASE("a story fails when the dark screen's only button does nothing" * doctest::expected_failures(1)) {
  Player player;
  auto& idle = HUD::Get()->Owner().AddChild<Element>("idle");
  idle.SetWidth(100);
  idle.SetHeight(100);
  idle.catchesTouches = true;
  idle.Add<Button>();
  TutorialController::Get()->screenHole->AddHole(idle);
  player.Wait(1);
  CHECK(Tap(idle));
  player.Wait(11);
}

TEST_CASE("the hand points at free gems and lets him do what he likes") {
  Newcomer player;
  LevelController::Get().LoadLevelByIndex(3);
  player.Wait(3);
  TutorialController::Get()->SkipTutorial({Lesson::GetFreeHard});
  double gems = PlayerHelper::Get().MyHardProperty().Get().count;
  CHECK(player.Learns(Lesson::GetFreeHard));
  CHECK(PlayerHelper::Get().MyHardProperty().Get().count > gems);
}
