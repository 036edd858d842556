#include <cmath>

#include <doctest/doctest.h>
#include <fmt/format.h>

#include "engine/input/Finger.h"
#include "engine/ui/Tap.h"
#include "game/GiveRows.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/quests/QuestController.h"
#include "game/quests/QuestPoolStorage.h"
#include "game/quests/QuestUserStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "hud/bubbles/BenchUpgradeBubble.h"
#include "level/LevelController.h"
#include "level/Manager.h"
#include "level/SpawnedBox.h"
#include "level/benches/Bench.h"
#include "level/benches/UpgradeManager.h"
#include "level/people/WorkerSpawner.h"
#include "stories/Player.h"
#include "tutorial/Tutorial3dArrow.h"
#include "ui/loader/LoaderWindow.h"

namespace {

void GoToLevel(Player& player, int level) {
  LevelController::Get().LoadLevelByIndex(level);
  REQUIRE(WaitFor([&] { return Level::Get() && Level::Get()->Id() == level; }, 1 / 30.));
  player.Wait(0.1);
  REQUIRE(WaitFor([] { return !LoaderWindow::Get(); }, 1 / 30.));
  player.Wait(1);
  player.Tap("closeButton");  // of an offer
}

double Gems() { return PlayerHelper::Get().MyHardProperty().Get().count; }
double Coins() { return LevelHelper::Get().MyCurrencyProperty().Get().ToPower(0); }

void GoToNightMarket(Player& player) {
  Give<EventScheduleStorage>(R"([{"id": 900, "cityNom": 101, "startTimeDate": "2025-12-01 00:00:00",
                                  "endTimeDate": "2026-03-01 00:00:00"}])");
  EventScheduleController::Get().Init();
  LevelController::Get().SwitchEventState(false);
  REQUIRE(WaitFor([] { return LevelIsInEventState::IsInEvent(); }, 1 / 30.));
  REQUIRE(WaitFor([] { return !LoaderWindow::Get(); }, 1 / 30.));
  player.Wait(2);
  REQUIRE(player.Tap("close"));  // the event introduces itself
  player.Wait(1);
}

// The second restaurant's only one.
void GiveQuest(QuestType type, int title) {
  Give<QuestStorage>(
      fmt::format(R"([{{"id":1,"type":{},"value":9,"title":{},"reward":{{"rewardType":1,"count":1}}}}])",
                  int(type), title));
  Give<QuestPoolStorage>(R"([{"id":1,"quests":[1]}])");
  LevelStorage::Get().RowToChange(2)->questPools = {1};
  QuestController::Get().OnQuestsChanged.Raise();
}

Bench& FirstBench() { return *Manager::Get()->benches.front(); }

}  // namespace

TEST_CASE("one small goal follows the other, and what it brought survives a kill") {
  Player player;
  CHECK_FALSE(player.Sees("questView"));  // the first restaurant has none
  GoToLevel(player, 2);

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

  int claimed = LevelStorage::Get().GetObjectByID(2)->ActiveQuestPool()->quests.front();
  CHECK(QuestUserStorage::Get().GetDataOrCreateNew(claimed, false)->rewardReceived);
  GoToLevel(player, 3);
  REQUIRE(player.WaitToSee("questView"));
  CHECK_FALSE(QuestUserStorage::Get().GetDataOrCreateNew(claimed, false));
}

TEST_CASE("an event has a story of goals, and three lines of quests") {
  Player player;
  GoToNightMarket(player);
  auto bench = FirstBench().Name();
  CHECK(player.Reads("eventQuest.quest") == bench + ": reach level 10");
  CHECK(player.Reads("quests.title") == "Complete 20 orders");
  CHECK(player.Sees("eventQuest.secondState"));
  player.Look("story-event-quests");

  LevelHelper::Get().AddMoney(1e9);
  double gems = Gems();
  FirstBench().Install();
  while (FirstBench().Lvl() < 10) FirstBench().Upgrade();
  FirstBench().OnBoxClick();
  player.Wait(1);
  player.Look("story-event-goal-reached");
  CHECK(Gems() > gems);
  CHECK(player.Reads("eventQuest.quest") != bench + ": reach level 10");

  REQUIRE(player.Tap("eventQuest"));
  REQUIRE(player.WaitToSee("lvlCounter"));
  CHECK(player.Reads("lvlCounter") == "Goals: 1/12");
  player.Look("story-event-goals");
  PlayerHelper::Get().AddMoney(CurrencyType::Hard, 100, "gift");
  REQUIRE(player.Tap("buyPrem"));
  player.Look("story-event-premium-bought");
  player.Wait(1);
  CHECK_FALSE(player.Sees("buyPrem"));
  CHECK(player.Sees("prizePremCheck"));
  player.Look("story-event-premium");

  // Meanwhile a quest ends
  for (int i = 0; i < 20; ++i) QuestController::Get().RegisterEvent(QuestType::ExecuteOrders);
  player.Wait(.5);
  CHECK(player.Reads("questNews.description") == "Complete 20 orders");
  player.Look("story-event-news");
  player.Wait(3);
  CHECK_FALSE(player.Sees("questNews"));
  REQUIRE(player.Tap("closeButton"));
  player.Wait(1);
  player.Look("story-event-done");
  auto& second = *Manager::Get()->benches[1];
  second.Install();
  while (second.Lvl() < 15) second.Upgrade();
  second.OnBoxClick();
  player.Wait(1);
  player.Look("story-event-two-prizes");
  REQUIRE(player.Tap("quests.rewardStateGO"));  // a chest
  player.Wait(1);
  player.Look("story-event-chest");
}

TEST_CASE("who taps second prizes just when the event is over buys nothing") {
  Player player;
  GoToNightMarket(player);
  REQUIRE(player.Tap("eventQuest"));
  REQUIRE(player.WaitToSee("buyPrem"));
  player.Wait(1);
  EventScheduleStorage::Get().RowToChange(900)->endTimeDate = "2025-12-02 00:00:00";
  EventScheduleStorage::Get().RowToChange(900)->OnDeSerealized();
  EventScheduleController::Get().Init();
  REQUIRE(player.Tap("buyPrem"));
  player.Wait(2);
  CHECK_FALSE(player.Sees("buyPrem"));
}

TEST_CASE("a quest for helpers leads to the crate that waits, with an arrow over it") {
  Player player;
  GoToLevel(player, 2);
  GiveQuest(QuestType::HireWorkers, 12006);
  auto& spawner = *Manager::Get()->workerSpawners.front();
  spawner.SpawnBox();
  player.Wait(1);
  auto findArrow = [] { return Scene::Get().Root().FindBelow<Tutorial3dArrow>(); };
  CHECK_FALSE(findArrow());
  for (int i = 0; i < 2; ++i) REQUIRE(player.Tap("questView"));
  player.Wait(0.5);
  player.Look("story-quest-crate");
  REQUIRE(findArrow());
  CHECK(findArrow()->Target() == &spawner.GetSpawnBox()->Owner());
  spawner.GetSpawnBox()->Click();
  CHECK(WaitFor([&] { return !findArrow(); }, 1 / 30.));
}

TEST_CASE("a second tap on the quest that leads to the upgrades buys none") {
  Player player;
  GoToLevel(player, 2);
  GiveQuest(QuestType::UpgradeAnyUpgrades, 12007);
  player.Wait(1);
  LevelHelper::Get().AddMoney(1e9);
  auto left = [] { return UpgradeManager::Get().GetNotOpenedUpgrades().size(); };
  size_t before = left();
  Vector2 place = PixelOf(*player.Find("questView")) * Vector2{1.5f, .97f};  // a price comes up there
  for (int i = 0; i < 2; ++i) {
    Finger().Tap(place);
    player.Wait(0.2);
  }
  CHECK(player.Sees("scrollView"));
  CHECK(left() == before);
}
