#include "developers/RestaurantCheats.h"

#include "developers/CheatWindow.h"
#include "equipment/rewards/KitElementFlight.h"
#include "game/events/SecondaryEventController.h"
#include "game/level/LevelHelper.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/quests/QuestController.h"
#include "game/restaurants/EventScheduleController.h"
#include "level/AutoPlayController.h"
#include "level/LevelController.h"
#include "level/LevelNews.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "level/benches/UpgradeManager.h"
#include "level/visitors/InvestorSpawner.h"
#include "level/visitors/StaffSpawner.h"
#include "shop/boosts/BannerController.h"
#include "tutorial/TutorialController.h"

COMPONENT(RestaurantCheats)

namespace {

// Every dish brings tips as long as they are on, with the window open or not.
struct InstaTips : Subscriber {
  static InstaTips& Get() { return Run::Get<InstaTips>(); }
  InstaTips() {
    LevelNews::Get().dishSold.Subscribe(this, [this](const Order&) {
      if (areOn) Manager::Get()->MakeTipsForce();
    });
  }
  bool areOn = false;
};

bool& ItemsHaveExperience() { return FeaturesDisablingStorage::Get().RowToChange(0)->itemsXpSystemEnabled; }

// As a save would bring it, without crates to open. Only the last level is the player's own: it may be the
// last that the restaurant lacks.
void UpgradeToMaxLevelForce(Bench& bench) {
  int most = LevelHelper::Get().GetMaxBenchLevel();
  if (bench.Lvl() >= most) return;
  int unheard = most - 1 - bench.Lvl();  // levels that come as if from a save
  if (bench.HaveBoxes()) bench.OnBoxClick();
  if (!bench.isOpened()) {
    bench.Install(true);
    QuestController::Get().RegisterEvent(QuestType::InstallBench, bench.MyIndex());
  }
  QuestController::Get().RegisterEvent(QuestType::UpgradeBench, bench.MyIndex(), unheard);
  while (bench.Lvl() < most) {
    constexpr int kTokens = 2;
    bool isLast = bench.Lvl() == most - 1;
    bench.Upgrade(!isLast, isLast);
    SecondaryEventController::TryAddTokenBonus(kTokens, bench.Lvl());
  }
}

}  // namespace

void RestaurantCheats::ShowStates() {
  bool isPlaying = AutoPlayController::Get().IsAutoPlayActive();
  autoPlayText->SetText(isPlaying ? "Выключить автоигру" : "Включить автоигру");
  instaTipsText->SetText(InstaTips::Get().areOn ? "Выключить бесконечные чаевые"
                                                : "Включить бесконечные чаевые");
  upgradeSystemText->SetText(ItemsHaveExperience() ? "items new upgrade system" : "items old upgrade system");
}

void RestaurantCheats::AutoPlayClick() {
  auto& player = AutoPlayController::Get();
  player.IsAutoPlayActive() ? player.StopAutoPlay() : player.StartAutoPlay();
  ShowStates();
}
void RestaurantCheats::SwitchInstaTips() {
  InstaTips::Get().areOn ^= true;
  ShowStates();
  LetDoubledIncomeFly([] {});
}
void RestaurantCheats::SwitchItemsUpgradeSystem() {
  ItemsHaveExperience() ^= true;
  ShowStates();
}

void RestaurantCheats::UpgradeAllUpgrades() {
  auto& upgrades = UpgradeManager::Get();
  while (!upgrades.GetNotOpenedUpgrades().empty())
    upgrades.Upgrade(*upgrades.GetNotOpenedUpgrades().back(), true);
  for (auto quest : {QuestType::UpgradeAnyUpgrades, QuestType::HireWorkers})
    QuestController::Get().RegisterEvent(quest);
}

// The last one completes the restaurant, and what comes then must not lie under this window.
void RestaurantCheats::UpgradeAllBenchesMaxWindow() {
  CheatWindow::Get()->Hide();
  if (EventScheduleController::Get().IsProgressEvent()) UpgradeAllUpgrades();
  for (auto& bench : Manager::Get()->benches) UpgradeToMaxLevelForce(*bench);
}

void RestaurantCheats::SkipLvlCheat() {
  CheatWindow::Get()->Hide();
  LevelController::Get().GoNextLevel(false);
}

void RestaurantCheats::SkipTutorial() { TutorialController::Get()->SkipTutorial({}); }
void RestaurantCheats::SkipAllTutorialExceptEvents() {
  using enum Lesson;
  TutorialController::Get()->SkipTutorial(
      {DefaultEvent, StoryModEvent, UnlockWheelOfFortune, ProgressEventStart, ProgressEventFirstStation,
       ProgressEventCompleteQuest, ProgressEventUpgradeManager, ProgressEventAutomateManager,
       ProgressEventSecondStation, ProgressEventSecondStage, BattlePass});
}

void RestaurantCheats::CallInvestor() {
  auto* spawner = InvestorSpawner::Get();
  if (spawner && !spawner->HasInvestor()) spawner->SpawnInvestorImmediately();
}
void RestaurantCheats::CallStaff() {
  auto* spawner = StaffSpawner::Get();
  if (spawner && !spawner->Offer() && !spawner->Work()) spawner->SpawnStaffImmediately();
}
void RestaurantCheats::CallBanner() {
  if (auto* banners = BannerController::Get()) banners->ShowBannerImmediately();
}
