#include "advertising/AdManager.h"
#include "days/MarathonWindow.h"
#include "engine/tasks/Application.h"
#include "engine/tasks/Loop.h"
#include "game/base/ServerTime.h"
#include "reminders/TurnOnNotificationWindow.h"
#include "tutorial/TutorialStep.h"

namespace {

// The calendar has a gift for every day. Whoever wants to be reminded of the next one can say so.
class TutorialStepUnlockMarathon : public TutorialStep {
  Lesson id() const override { return Lesson::UnlockMarathon; }
  std::vector<TutorialUnlockButtonType> UnlockItems() const override {
    return {TutorialUnlockButtonType::MarathonButton};
  }
  // Until the server's time is known, as for a moment after each advertisement, nobody knows which day it is.
  bool CanStartStep() const override {
    return IsUndisturbed() && HasReached(3, .9f) && Utility::IsSetTimeDiffServer();
  }

  Routine<> Play() override {
    co_await FocusOnRectTransform(Unlock(TutorialUnlockButtonType::MarathonButton), MarathonWindow::Get);
    Ref<MarathonWindow> window = MarathonWindow::Get();
    co_await Take(&window->ReceiveButtonRect(), false);
    OnFinishStep();
    if (window && AdManager::Get().adIsAvailable()) co_await Take(&window->AdButtonRect(), true);
    co_await Until([&] { return !window; });
    TurnOnNotificationWindow::ShowAsync(WindowPriority::FromClick).Forget();
  }

  // Not every day has both. Nobody must see a video to its end, so it is enough to come back from one.
  static Routine<> Take(Ref<Element> button, bool isForVideo) {
    if (!button->IsActive()) co_return;
    bool wasAway = false;
    co_await FocusOnRectTransform(button, [&] {
      bool isThere = Application::Get().HasFocus();
      if (!isThere) wasAway = true;
      return !button || !button->IsActive() || (isForVideo && wasAway && isThere);
    });
  }
};
TUTORIAL_STEP(TutorialStepUnlockMarathon)

}  // namespace
