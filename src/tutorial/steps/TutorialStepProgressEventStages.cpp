#include "events/progress/windows/ProgressEventStageWindow.h"
#include "game/events/progress/ProgressEventUserStorage.h"
#include "hud/HUDView.h"
#include "level/ClickManager.h"
#include "tutorial/steps/ProgressEventStep.h"

namespace {

// The chest above the level holds what the event's stages bring.
class ProgressEventStagesStep : public ProgressEventStep {
 protected:
  bool CanStartStep() const override { return IsUndisturbed() && !ClickManager::Get()->Disabled; }

  static Element* Chest() { return HUDView::Get()->progressStageButtonRect.Get(); }
};

class TutorialStepProgressEventStart : public ProgressEventStagesStep {
  Lesson id() const override { return Lesson::ProgressEventStart; }

  Routine<> Play() override {
    co_await FocusOnRectTransform(Chest(), ProgressEventStageWindow::Get);
    co_await Leave(ProgressEventStageWindow::Get()->CloseButtonRect());
  }
};
TUTORIAL_STEP(TutorialStepProgressEventStart)

// The first prize is won. Whoever wants to see what comes next knows where to look.
class TutorialStepProgressEventSecondStage : public ProgressEventStagesStep {
  Lesson id() const override { return Lesson::ProgressEventSecondStage; }
  bool CanStartStep() const override {
    return ProgressEventUserStorage::Get().GetData().Stage() > 1 && ProgressEventStagesStep::CanStartStep();
  }

  Routine<> Play() override {
    OnFinishStep();
    co_await PointUntil(Chest(), ProgressEventStageWindow::Get, .8f);
    co_await Leave(Need(ProgressEventStageWindow::Get()).CloseButtonRect());
  }
};
TUTORIAL_STEP(TutorialStepProgressEventSecondStage)

}  // namespace
