// What the treasure pier offers beside its stations: managers, stages with prizes, and the investor.
#include <doctest/doctest.h>

#include "engine/base/Time.h"
#include "engine/input/Finger.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/Tap.h"
#include "equipment/chests/ChestWindow.h"
#include "events/progress/bubbles/ProgressEventBenchProductionBubble.h"
#include "events/progress/bubbles/ProgressEventInvestorBubble.h"
#include "events/progress/level/BenchTableProgressEvent.h"
#include "events/progress/level/ProgressEventManager.h"
#include "events/progress/windows/ProgressEventManagerWindow.h"
#include "game/base/TableTexts.h"
#include "game/events/progress/MainProgressEventManagerController.h"
#include "game/events/progress/ProgressEventInvestorController.h"
#include "game/events/progress/ProgressEventManagerUserStorage.h"
#include "game/events/progress/ProgressEventStageController.h"
#include "game/events/progress/ProgressEventStorage.h"
#include "game/events/progress/ProgressEventUserStorage.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/ActiveTutorial.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/rewards/KitElementSprite.h"
#include "game/rewards/Prizes.h"
#include "hud/HUD.h"
#include "level/SpawnedBox.h"
#include "level/benches/Bench.h"
#include "shop/boosts/ABoostWindow.h"
#include "shop/offers/KitOfferWindows.h"
#include "stories/Player.h"
#include "ui/WindowController.h"
#include "ui/loader/LoaderWindow.h"
#include "ui/messages/StepsInfoWindow.h"

namespace Managers = MainProgressEventManagerController;
namespace Investor = ProgressEventInvestorController;

namespace {

// A player of the fifth restaurant on the pier's first day.
struct PierVisitor : Player {
  PierVisitor() : Player(Utility::UnixTimeFromText("2027-01-01 09:00:00")) {
    auto& record = PlayerUserStorage::Get();
    record.GetData().level = 5;
    record.GetData().cityID = CityStorage::Get().GetCityByLevel(5);
    record.GetData().cityPassed = {1};
    record.UpdateItem(record.GetData());
    KillAndRestart();
    CloseWindows();
  }

  void CloseWindows() {
    for (Wait(2); WindowController::Get().AnyWindowIsOpened(); Wait(1.5))
      WindowController::Get().HideAllOpenedWindows();
  }
  void Enter() {
    REQUIRE(Tap("acceptButton"));
    REQUIRE(WaitFor([] { return FourStepInfoWindow::Get(); }, 1 / 30.));
    CloseWindows();
  }
  void KillAndReturn() {
    KillAndRestart(10);
    CloseWindows();
    TapAndWait("left.root", "acceptButton");
    CHECK(Reads("buttonText") == "Continue");
    REQUIRE(Tap("acceptButton"));
    REQUIRE(WaitFor([] { return ProgressEventManager::Get() && !LoaderWindow::Get(); }, 1 / 30.));
    CloseWindows();
  }
  void TapAndWait(std::string_view button, std::string_view seen) {
    CAPTURE(button);
    REQUIRE(Tap(button));
    REQUIRE(WaitToSee(seen));
    Wait(0.5);
  }
  static double Gems() { return PlayerHelper::Get().MyHardProperty().Get().count; }
  static double Tokens() { return PlayerHelper::Get().EventTokensProperty().Get().count; }
};

}  // namespace

TEST_CASE("the pier invites, and its first manager is hired, trained and takes over his station") {
  PierVisitor player;
  player.TapAndWait("left.root", "acceptButton");
  CHECK(player.Reads("buttonText") == "Start");
  player.Look("pier-entrance");
  player.Enter();

  REQUIRE(player.Tap("managers"));
  player.Wait(1);
  CHECK(player.Reads("_soonText") == "Hire your first manager to open this");
  player.Look("pier-managers-closed");
  Managers::AddCards(1, 1, "Chest");
  player.Wait(4);

  player.TapAndWait("managers", "cards");
  player.Look("pier-managers");
  player.CloseWindows();
  constexpr size_t kToAutomate = 1;  // the quest that asks for it
  REQUIRE(player.Tap("questButtons", kToAutomate));
  REQUIRE(player.WaitToSee("upgradeButton"));
  CHECK(ProgressEventManagerWindow::Get()->ManagerId() == 1);
  player.CloseWindows();
  player.TapAndWait("managers", "cards");
  player.TapAndWait("cards.button", "upgradeButton");
  CHECK(player.Reads("cardText") == "<color=#F85F01>1</color>/2");
  player.Look("pier-manager");

  PlayerHelper::Get().AddMoney(CurrencyType::Hard, 10, "test");
  double gems = player.Gems();
  player.TapAndWait("upgradeButton", "purchaseButton");
  player.Look("pier-missing");
  player.KillAndReturn();
  CHECK(player.Gems() == gems);
  player.TapAndWait("managers", "cards");
  player.TapAndWait("cards.button", "upgradeButton");
  player.TapAndWait("upgradeButton", "purchaseButton");
  REQUIRE(player.Tap("purchaseButton"));
  player.KillAndReturn();
  CHECK(player.Gems() == gems - 2);
  player.TapAndWait("managers", "cards");
  player.TapAndWait("cards.button", "upgradeButton");
  CHECK(player.Reads("cardText") == "2/2");
  REQUIRE(player.Tap("upgradeButton"));
  REQUIRE(player.WaitToSee("autoButton"));
  CHECK(Managers::GetManagerLevel(1) == 2);
  CHECK(player.Tokens() == 0);
  player.Look("pier-automation");
  REQUIRE(player.Tap("autoButton"));
  CHECK_FALSE(Managers::IsLocalManagerAutomated(1));
  LevelHelper::Get().AddMoney(300);
  REQUIRE(player.Tap("autoButton"));
  CHECK(Managers::IsLocalManagerAutomated(1));
  player.Wait(0.7);
  player.Look("pier-automated");
}

TEST_CASE("whoever taps on at a station collects as soon as it has cooked") {
  PierVisitor player;
  player.TapAndWait("left.root", "acceptButton");
  player.Enter();
  auto& station = *Manager::Get()->benches[0];
  station.Install();
  station.GetSpawnBox()->Click();
  player.Wait(3);
  auto* bubble = BubbleLayerController::Get()->Owner().FindBelow<ProgressEventBenchProductionBubble>();
  REQUIRE(bubble);
  int collected = 0;
  for (int taps = 0; taps < 60; ++taps) {
    bool isOffered = bubble->goldButton->IsActiveInTree();
    Finger().Tap(PixelOf(*bubble->goldButton));
    player.Wait(0.2);
    collected += isOffered;
    CHECK_FALSE((isOffered && bubble->HasProductionToReceive()));
  }
  CHECK(collected >= 3);
}

TEST_CASE("a finished stage is finished before the player's eyes, again if he closed the window too early") {
  PierVisitor player;
  player.TapAndWait("left.root", "acceptButton");
  player.Enter();
  BubbleLayerController::Get()->SetUpgradeBubbleBench(*Manager::Get()->benches[0]);
  player.Wait(1);
  auto& stages = ProgressEventStorage::Get().GetPlayed().stages;
  ProgressEventStageController::AddProgress(stages[0].maxProgress);
  ProgressEventStageController::AddProgress(stages[1].maxProgress / 2);
  REQUIRE(WaitFor([&] { return player.Sees("finished"); }, 1 / 30.));  // the chest has turned
  CHECK_FALSE(BubbleLayerController::Get()->BenchBubbleIsActive());    // it would lie over the prize
  player.Wait(1);
  player.Look("pier-stage-prize");
  player.Wait(5);
  CHECK_FALSE(player.Sees("finished"));
  auto shown = [] { return ProgressEventUserStorage::Get().GetData().LastAnimatedStage(); };
  player.TapAndWait("stageButton", "stageText");
  CHECK(player.Reads("stageText") == "Stage 2 of 10");
  player.Look("pier-stage-completes");
  REQUIRE(player.Tap("closeButton"));
  player.Wait(2);
  CHECK(shown() == 0);
  player.TapAndWait("stageButton", "stageText");
  player.Wait(2);
  CHECK(shown() == 1);
  player.Look("pier-stages");
  ProgressEventStageController::AddProgress(stages[1].maxProgress);
  player.Wait(2);
  CHECK(shown() == 2);
  CHECK(player.Reads("stageText") == "Stage 3 of 10");
  player.Look("pier-stages-3");
}

TEST_CASE("the investor's tokens fly as many as he gave, also when that made him more generous") {
  PierVisitor player;
  player.TapAndWait("left.root", "acceptButton");
  player.Enter();
  Investor::Arrive();
  Investor::GetRecord().SetCurrentProgress(1);  // one more is needed
  player.KillAndReturn();
  auto& bubbles = BubbleLayerController::Get()->Owner();
  auto* bubble = bubbles.FindBelow<ProgressEventInvestorBubble>();
  REQUIRE(bubble);
  auto& investor = *FindElements(ElementOf(*bubble), "button").at(0);
  REQUIRE(Tap(investor));
  REQUIRE(player.WaitToSee("byAdButton"));
  player.Look("pier-investor");
  player.TapAndWait("infoButton", "levels");
  player.Look("pier-investor-levels");
  REQUIRE(player.Tap("closeButton", 1));
  player.Wait(1);
  REQUIRE(player.Tap("byAdButton"));
  REQUIRE(WaitFor([] { return Investor::GetRecord().Level() == 2; }, 1 / 30.));
  CHECK(player.Tokens() == 5);
  auto flying = [] { return PlayerHelper::Get().EventTokensWithholdProperty().Get().count; };
  REQUIRE(WaitFor([&] { return flying() > 0; }, 1 / 30.));
  CHECK(flying() == 5);
  player.Wait(0.7);
  player.Look("pier-investor-gave");
  player.Wait(4);
  CHECK(flying() == 0);
  REQUIRE(Tap(investor));
  player.Wait(1);
  CHECK_FALSE(player.Sees("byAdButton"));  // he needs time
}

TEST_CASE("the pier's offer comes with the next station, and a station's cards fly to the managers") {
  PierVisitor player;
  player.TapAndWait("left.root", "acceptButton");
  player.Enter();
  Managers::AddCards(1, 1, "Chest");
  Managers::SetManagerLevel(1, 2);  // the offer waits for that
  player.CloseWindows();
  LevelHelper::Get().AddMoney(1e6);
  auto& benches = Manager::Get()->benches;
  ActiveTutorial::Get().id = Lesson::ProgressEventStart;
  benches[0]->Install();
  player.Wait(2);
  CHECK_FALSE(SpecialOfferWindow::IsOpenOrLoading());  // a lesson is no shop
  ActiveTutorial::Get().id = ActiveTutorial::kNone;
  benches[1]->Install();
  REQUIRE(player.WaitToSee("buyButton"));
  CHECK(SpecialOfferWindow::Get());
  player.Look("pier-offer");
  player.CloseWindows();

  BubbleLayerController::Get()->SetUpgradeBubbleBench(*benches[0]);
  player.Wait(1);
  CHECK(player.Sees("crown"));
  player.Look("pier-station");
  constexpr int kWithCards = 5;
  while (benches[0]->Lvl() < kWithCards) {
    REQUIRE(player.Tap("upgradeButton"));
    player.Wait(0.2);
  }
  std::vector<CurrencyTakeAnimation*> flights;
  HUD::Get()->Owner().CollectBelow(flights);
  auto card = Utility::GetKitElementSprite(*LevelHelper::GetBenchLevelReward(benches[0]->Data(), kWithCards));
  CHECK(std::ranges::any_of(
      flights, [&](auto* flight) { return flight->elementsIcons.front()->GetSprite() == card; }));
  player.Look("pier-cards");
  player.Wait(0.5);
  player.Look("pier-cards-fly");

  player.CloseWindows();
  ABoostWindow::Show(WindowPriority::FromClick);
  REQUIRE(player.WaitToSee("skipTimeButton"));
  CHECK_FALSE(player.Sees("x2Button"));  // it would count for nothing here
  CHECK_FALSE(player.Sees("dishButton"));
  player.Wait(1);
  player.Look("pier-boosts");
}

TEST_CASE("clothes that the wheel gives are seen at the pier, too") {
  PierVisitor player;
  player.TapAndWait("left.root", "acceptButton");
  player.Enter();
  ShopKitElement chest;
  chest.rewardType = KitElementType::Chest;
  chest.rewardId = 2;
  chest.count = 1;
  Prizes::Grant(chest, {.placement = "wheel"});
  ChestWindow::ShowPrize(chest);
  player.Wait(4);
  CHECK(player.Sees("levelText"));
  player.Look("pier-clothes");
}
