#include "engine/tasks/Loop.h"
#include "events/progress/bubbles/ProgressEventBenchProductionBubble.h"
#include "events/progress/level/BenchProgressEvent.h"
#include "events/progress/level/BenchTableProgressEvent.h"
#include "game/level/LevelHelper.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "level/Manager.h"
#include "level/SpawnedBox.h"
#include "level/benches/BenchTableView.h"
#include "tutorial/steps/ProgressEventStep.h"

namespace {

// A station produces by itself, and then waits for somebody to collect: the player, as long as it has no
// manager for that.
class ProgressEventStationStep : public ProgressEventStep {
 protected:
  virtual size_t BenchIndex() const = 0;

  bool CanStartStep() const override {
    auto* station = IsUndisturbed() ? Station() : nullptr;
    return station && (station->isOpened() || LevelHelper::Get().CanPay(station->InstallPrice()));
  }
  BenchProgressEvent* Station() const {
    auto& benches = Manager::Get()->benches;
    return BenchIndex() < benches.size() ? dynamic_cast<BenchProgressEvent*>(benches[BenchIndex()].Get())
                                         : nullptr;
  }

  Routine<> Play() override {
    constexpr float kSignHeight = 1.2f;
    constexpr int kMoreTimes = 2;
    constexpr double kPatience = 5;
    Ref<BenchProgressEvent> station = Station();
    co_await Until([=] {  // whoever is at its bubble needs no arrow
      return Need(station.Get()).isOpened() ||
             Need(BubbleLayerController::Get()).OpenBench() != station.Get();
    });
    if (!station->isOpened()) co_await PointAt(*station->tables.front()->myView->Shown(), kSignHeight);
    if (auto* box = station->GetSpawnBox()) co_await PointAt(box->Owner());
    co_await Collect(station, 0);
    OnFinishStep();
    for (int i = 0; i < kMoreTimes; ++i) co_await Collect(station, kPatience);
  }

  static Routine<> Collect(Ref<BenchProgressEvent> station, double patience) {
    auto isCollected = [=] { return !station || !station->Table().HasProductionToReceive(); };
    co_await Until([&] { return !isCollected() || !station || station->IsAutomatedWithManager(); });
    co_await Until([&, end = Time::Now() + patience] { return isCollected() || Time::Now() >= end; });
    if (!isCollected())
      co_await PointUntil(Need(ProgressEventBenchProductionBubble::Of(station->Table())).TutorialRect,
                          isCollected, .7f);
  }
};

class TutorialStepProgressEventFirstStation : public ProgressEventStationStep {
  Lesson id() const override { return Lesson::ProgressEventFirstStation; }
  size_t BenchIndex() const override { return 0; }
};
TUTORIAL_STEP(TutorialStepProgressEventFirstStation)

class TutorialStepProgressEventSecondStation : public ProgressEventStationStep {
  Lesson id() const override { return Lesson::ProgressEventSecondStation; }
  size_t BenchIndex() const override { return 1; }
};
TUTORIAL_STEP(TutorialStepProgressEventSecondStation)

}  // namespace
