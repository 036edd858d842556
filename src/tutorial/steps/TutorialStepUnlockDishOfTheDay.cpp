#include "engine/tasks/Loop.h"
#include "game/money/PlayerHelper.h"
#include "level/Manager.h"
#include "shop/boosts/ABoostWindow.h"
#include "tutorial/TutorialStep.h"

namespace {

// With three dishes to choose from, one can be the dish of the day.
class TutorialStepUnlockDishOfTheDay : public TutorialStep {
  Lesson id() const override { return Lesson::UnlockDishOfTheDay; }
  bool CanStartStep() const override {
    return IsUndisturbed() && PlayerHelper::Get().LvlReached(3) && Manager::Get()->HasTableOpenedOnBenches(3);
  }

  Routine<> Play() override {
    while (!IsTabOpen()) {
      co_await FocusOnRectTransform(ButtonOf(TutorialUnlockButtonType::BoostWindowButton), ABoostWindow::Get);
      ABoostWindow::Get()->UnlockDishOfTheDay();
      co_await FocusOnRectTransform(&ABoostWindow::Get()->GetDishOfTheDayButton(),
                                    [] { return IsTabOpen() || !ABoostWindow::Get(); });
    }
    OnFinishStep();
    co_await Until([] { return !ABoostWindow::Get(); });
  }

  static bool IsTabOpen() {
    return DishOfTheDayTab::Get() && DishOfTheDayTab::Get()->Owner().IsActiveInTree();
  }
};
TUTORIAL_STEP(TutorialStepUnlockDishOfTheDay)

}  // namespace
