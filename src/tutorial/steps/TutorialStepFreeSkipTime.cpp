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
    Ref<ABoostWindow> window;
    while (!window) {  // whoever closes it is led to it anew
      co_await FocusOnRectTransform(button, ABoostWindow::Get);
      window = ABoostWindow::Get();
      window->SetFreeSkipTime();
      co_await FocusOnRectTransform(&window->SkipTimeTransform(),
                                    [&] { return !window || !window->HasFreeSkip(); });
    }
  }
};
TUTORIAL_STEP(TutorialStepFreeSkipTime)

}  // namespace
