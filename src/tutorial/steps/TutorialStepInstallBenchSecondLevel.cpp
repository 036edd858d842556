#include "game/money/PlayerHelper.h"
#include "level/Manager.h"
#include "shop/ShopEventController.h"
#include "tutorial/steps/BenchStep.h"

namespace {

// Another restaurant begins with its first bench again, and now the shop may help.
class TutorialStepInstallBenchSecondLevel : public BenchStep {
  Lesson id() const override { return Lesson::InstallBenchSecondLevel; }
  std::vector<TutorialUnlockButtonType> UnlockItems() const override {
    return {TutorialUnlockButtonType::ShopButton};
  }
  bool IsAutoFinish() const override {
    if (IsFirstTimeIn(1)) return false;
    return PlayerHelper::Get().LvlReached(3) || FirstBench(true);
  }
  bool CanStartStep() const override { return !IsFirstTimeIn(1) && CanRaise(FirstBench(false)); }

  Routine<> Play() override {
    Ref<Bench> bench = FirstBench(false);
    co_await RaiseLevel(bench);
    OnFinishStep();
    Unlock(TutorialUnlockButtonType::ShopButton);
    co_await OpenBox(bench);
  }

  void OnFinishStep() override {
    BenchStep::OnFinishStep();
    ShopEventController::Get().Init();
  }
};
TUTORIAL_STEP(TutorialStepInstallBenchSecondLevel)

}  // namespace
