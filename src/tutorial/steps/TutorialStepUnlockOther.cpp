#include "tutorial/TutorialStep.h"

namespace {

// Albums explain themselves: their button is just there one day.
class TutorialStepUnlockOther : public TutorialStep {
  int id() const override { return 10; }
  std::vector<TutorialUnlockButtonType> UnlockItems() const override {
    return {TutorialUnlockButtonType::CollectionsWindowButton};
  }
  bool IsAutoFinish() const override { return IsUndisturbed(); }
  bool CanStartStep() const override { return IsUndisturbed(); }
  Routine<> Play() override { co_return; }
};
TUTORIAL_STEP(TutorialStepUnlockOther)

}  // namespace
