#include "level/Manager.h"
#include "tutorial/steps/BenchStep.h"

namespace {

// The first guests have left some coins: enough for the kitchen's first bench.
class TutorialStepInstallBenchFirstLevel : public BenchStep {
  Lesson id() const override { return Lesson::InstallBenchFirstLevel; }
  bool IsAutoFinish() const override { return !IsFirstTimeIn(1) || FirstBench(true); }
  bool CanStartStep() const override { return CanRaise(FirstBench(false)); }

  Routine<> Play() override {
    Ref<Bench> bench = FirstBench(false);
    co_await RaiseLevel(bench);
    OnFinishStep();
    co_await OpenBox(bench);
  }
};
TUTORIAL_STEP(TutorialStepInstallBenchFirstLevel)

}  // namespace
