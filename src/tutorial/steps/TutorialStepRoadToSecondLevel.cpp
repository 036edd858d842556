#include "engine/tasks/Loop.h"
#include "equipment/rewards/KitElementFlight.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/level/LevelHelper.h"
#include "hud/HUD.h"
#include "hud/buttons/LockedButtonController.h"
#include "level/LevelController.h"
#include "level/LevelNews.h"
#include "level/Manager.h"
#include "level/SpawnedBox.h"
#include "level/benches/BenchTable.h"
#include "level/people/WorkerSpawner.h"
#include "map/MapWindow.h"
#include "map/NextLevelButton.h"
#include "tutorial/TutorialBubble.h"
#include "tutorial/steps/BenchStep.h"

namespace {

// The player runs the restaurant by himself. Only its next goal stands over the first bench, until a boost
// makes the way short and the map opens the second restaurant.
class TutorialStepRoadToSecondLevel : public BenchStep {
  Lesson id() const override { return Lesson::RoadToSecondLevel; }
  std::vector<TutorialUnlockButtonType> UnlockItems() const override {
    return {TutorialUnlockButtonType::BoostButton};
  }
  bool IsAutoFinish() const override { return !IsFirstTimeIn(1); }
  bool CanStartStep() const override { return IsUndisturbed(); }
  bool HasActiveId() const override { return false; }

  Routine<> Play() override {
    constexpr int kBoost = 20;
    if (Manager::Get()->benches.empty()) co_return;
    Ref<Bench> bench = Manager::Get()->benches.front();
    Routines besides;
    besides.Start(ShowGoals(bench));
    co_await Until([&] { return bench->Lvl() >= std::min(kBoost, LevelHelper::Get().GetMaxBenchLevel()); });
    co_await ClickBoost();
    co_await Until(LevelController::IsLevelComplete);
    co_await GetMapReward();
  }

  // The next one comes when the crates are open. Whoever leaves them closed needn't wait for the boost.
  static Routine<> ShowGoals(Ref<Bench> bench) {
    constexpr int kSecondPlace = 10;
    co_await LetWorkerOut();
    co_await AskForLevel(bench, kSecondPlace);
    co_await OpenBox(bench);
    co_await AskForLevel(bench, LevelHelper::Get().GetMaxBenchLevel());
  }

  static Routine<> LetWorkerOut() {
    for (auto& spawner : Manager::Get()->workerSpawners) {
      if (auto* box = spawner->GetSpawnBox()) co_return co_await PointAt(box->Owner());
    }
  }

  static Routine<> AskForLevel(Ref<Bench> bench, int wanted) {
    constexpr int kBringToLevel = 1026;
    if (bench->Lvl() >= wanted) co_return;
    TutorialBubble::Show(bench->Owner(), bench->tables.front()->top,
                         [bench] { LevelNews::Get().benchClicked.Raise(*bench); }, kBringToLevel,
                         {std::to_string(wanted)});
    AtEnd clear(TutorialBubble::Clear);
    co_await Until([&] { return bench->Lvl() >= wanted; });
  }

  static Routine<> ClickBoost() {
    constexpr int kTryBoost = 432;
    if (HasBoost()) {
      LockedButtonController::Get().OpenButtonSilently(TutorialUnlockButtonType::BoostButton);
      co_return;
    }
    co_await Until(IsUndisturbed);
    auto button = Unlock(TutorialUnlockButtonType::BoostButton);
    if (!button) co_return;
    {
      auto tip = Say(*button, kTryBoost, false);
      co_await FocusOnRectTransform(button, HasBoost);
    }
    LetBoostFly();
  }
  static bool HasBoost() { return BoostUserStorage::Get().GetAdBonusTime() != 0; }

  // Their balance shows it when it has landed.
  static void LetBoostFly() {
    constexpr float kDoubles = 2;
    CurrencyWidget::MultiplierWithhold() += kDoubles;
    LetDoubledIncomeFly([] { CurrencyWidget::RemoveWithhold(kDoubles); });
  }

  static Routine<> GetMapReward() {
    co_await Until([] { return IsUndisturbed() || MapWindow::Get(); });
    if (!MapWindow::Get())
      co_await FocusOnRectTransform(&ElementOf(*NextLevelButton::Get()), [] { return MapWindow::Get(); });
    MapWindow::Get()->DisableClosing();
    co_await Until([] { return !MapWindow::Get() || MapWindow::Get()->CanShowTutor(); });
    if (!MapWindow::Get()) co_return;
    auto& bubble = MapWindow::Get()->MapLevelBubble();
    co_await FocusOnRectTransform(&ElementOf(bubble.ClaimButton()),
                                  [bubble = Ref(&bubble)] { return !bubble || !bubble->IsOpened(); });
  }
};
TUTORIAL_STEP(TutorialStepRoadToSecondLevel)

}  // namespace
