#include "tutorial/TutorialStep.h"

namespace {

// Albums explain themselves: their button is just there one day.
class TutorialStepUnlockOther : public TutorialStep {
  Lesson id() const override { return Lesson::UnlockOther; }
  std::vector<TutorialUnlockButtonType> UnlockItems() const override {
    return {TutorialUnlockButtonType::CollectionsWindowButton};
  }
  bool IsAutoFinish() const override { return IsUndisturbed(); }
  bool CanStartStep() const override { return IsUndisturbed(); }
  Routine<> Play() override { co_return; }
};
TUTORIAL_STEP(TutorialStepUnlockOther)

}  // namespace
