#include "game/money/PlayerHelper.h"
#include "level/Manager.h"
#include "shop/boosts/ABoostWindow.h"
#include "tutorial/TutorialStep.h"

namespace {

// Four hours' income at once, as a present: boosts are worth a look.
class TutorialStepFreeSkipTime : public TutorialStep {
  Lesson id() const override { return Lesson::FreeSkipTime; }
  std::vector<TutorialUnlockButtonType> UnlockItems() const override {
    return {TutorialUnlockButtonType::BoostWindowButton};
  }
  bool IsAutoFinish() const override { return PlayerHelper::Get().LvlReached(3); }
  bool CanStartStep() const override { return IsUndisturbed() && Manager::Get()->GetTablesLevelSum() > 3; }

  Routine<> Play() override {
    auto button = Unlock(TutorialUnlockButtonType::BoostWindowButton);
    // Who closes the window is led to it anew, once it has gone.
    auto isOpen = [] { return ABoostWindow::Get() && !ABoostWindow::Get()->IsHiding(); };
    for (bool isTaken = false; !isTaken;) {
      co_await FocusOnRectTransform(button, isOpen);
      Ref<ABoostWindow> window = ABoostWindow::Get();
      window->SetFreeSkipTime();
      co_await FocusOnRectTransform(&window->SkipTimeTransform(),
                                    [&] { return !window || window->IsHiding() || !window->HasFreeSkip(); });
      isTaken = window && !window->HasFreeSkip();
    }
  }
};
TUTORIAL_STEP(TutorialStepFreeSkipTime)

}  // namespace
