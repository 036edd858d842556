#include "events/calendar/EventInfoController.h"

#include "app/Ticker.h"
#include "events/TokenToHardExchangeWindow.h"
#include "events/calendar/EventInfoWindow.h"
#include "events/calendar/EventSplashWindow.h"
#include "events/progress/windows/ProgressEventEntranceWindow.h"
#include "events/progress/windows/ProgressEventRewardWindow.h"
#include "game/base/StartsWith.h"
#include "game/events/PreviousEvent.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"
#include "level/LevelController.h"
#include "ui/loader/LoaderWindow.h"

using enum WindowPriority;

STARTS_WITH(Play, EventInfoController::Get())

EventInfoController::EventInfoController() {
  Ticker::OnTick().Subscribe(this, FollowCalendar);
  LevelController::Get().OnEventEntered.Subscribe(this, TryOpenSplashWindow);
}

void EventInfoController::OpenInfoWindow() {
  auto& events = EventScheduleController::Get();
  bool isInvited = events.IsEventActive() && events.CurrentEvent()->EventType() == EEventType::Progress;
  isInvited ? ProgressEventEntranceWindow::ShowAsync(FromClick).Forget()
            : EventInfoWindow::ShowAsync(FromClick).Forget();
}

void EventInfoController::TryOpenSplashWindow() {
  if (!EventScheduleController::Get().IsProgressEvent()) EventSplashWindow::ShowAsync(First).Forget();
}

// Only in the main game is there a place for the prizes.
void EventInfoController::FollowCalendar() {
  if (LoaderWindow::Get() || !IsPreviousEventOver()) return;
  if (LevelIsInEventState::IsInEvent()) {
    LevelController::Get().SwitchEventState(true);
  } else {
    ShowResults(EndPreviousEvent());
  }
}

static void ShowStagePrizes(const Rewards& rewards) {
  if (rewards.Count() > 0) ProgressEventRewardWindow::ShowAsync(rewards, First).Forget();
}

void EventInfoController::ShowResults(const EventResults& results) {
  if (results.completedQuests > 0) EventInfoWindow::ShowResultsAsync(results, First).Forget();
  if (results.gems <= 0) return ShowStagePrizes(results.rewards);
  auto showPrizes = [rewards = results.rewards] { ShowStagePrizes(rewards); };
  TokenToHardExchangeWindow::ShowAsync(results.tokens, results.gems, showPrizes, First).Forget();
}
