#include "engine/tasks/Loop.h"
#include "hud/bubbles/BenchUpgradeBubble.h"
#include "hud/bubbles/BubbleLayerController.h"
#include "level/Manager.h"
#include "tutorial/steps/BenchStep.h"

namespace {

// A bench gets better with each level. The bubble stays open, and the gull tells what that brings.
class TutorialStepUpgradeBenchFirstLevel : public BenchStep {
  Lesson id() const override { return Lesson::UpgradeBenchFirstLevel; }
  bool IsAutoFinish() const override {
    return !IsFirstTimeIn(1) || (Manager::Get() && Manager::Get()->AnyTableIsReachLevel(2));
  }
  bool CanStartStep() const override { return CanRaise(FirstBench(true)); }

  Routine<> Play() override {
    Ref<Bench> bench = FirstBench(true);
    co_await RaiseLevel(bench);
    co_await ShowMoneyTips(bench);
  }

  static Routine<> ShowMoneyTips(Ref<Bench> bench) {
    constexpr int kMoreMoney = 431;
    auto& bubble = Need(Need(BubbleLayerController::Get()).CreateBenchBubble(*bench));
    auto tip = Say(ElementOf(*bubble.revenue), kMoreMoney);
    co_await Until([&] { return !bench || bench->Lvl() != 2 || !IsBubbleOpen(); });
  }
};
TUTORIAL_STEP(TutorialStepUpgradeBenchFirstLevel)

}  // namespace
