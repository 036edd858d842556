#include "days/WheelOfFortuneWindow.h"
#include "level/Manager.h"
#include "tutorial/TutorialStep.h"

namespace {

// Every day the wheel can be turned for nothing.
class TutorialStepUnlockWheelOfFortune : public TutorialStep {
  Lesson id() const override { return Lesson::UnlockWheelOfFortune; }
  std::vector<TutorialUnlockButtonType> UnlockItems() const override {
    return {TutorialUnlockButtonType::WheelOfFortuneButton};
  }
  bool CanStartStep() const override {
    return IsUndisturbed() && HasReached(4, .75f) && Manager::Get()->AnyTableIsOpenned();
  }

  Routine<> Play() override {
    co_await FocusOnRectTransform(Unlock(TutorialUnlockButtonType::WheelOfFortuneButton),
                                  WheelOfFortuneWindow::Get);
    Ref<WheelOfFortuneWindow> window = WheelOfFortuneWindow::Get();
    Ref<Element> spin = &window->GetButton();
    // Today's free spin may be taken, and without any income there is nothing to win.
    co_await FocusOnRectTransform(spin, [&] {
      return !window || window->IsRotating() || !spin->IsActiveInTree() || !spin->IsInteractableInTree();
    });
  }
};
TUTORIAL_STEP(TutorialStepUnlockWheelOfFortune)

}  // namespace
