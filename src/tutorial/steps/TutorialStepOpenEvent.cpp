#include "events/calendar/EventInfoWindow.h"
#include "events/progress/windows/ProgressEventEntranceWindow.h"
#include "game/money/PlayerHelper.h"
#include "game/restaurants/RunningLevel.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "level/benches/HardPopup.h"
#include "tutorial/TutorialStep.h"

namespace {

// From the fifth restaurant on there are events. The hand only points at their button: the player may finish
// what he is at.
class TutorialStepOpenEvent : public TutorialStep {
  static constexpr int kFirstLevel = 5;

  Lesson id() const override { return Lesson::OpenEvent; }
  std::vector<TutorialUnlockButtonType> UnlockItems() const override {
    return {TutorialUnlockButtonType::EventButton};
  }
  bool IsAutoFinish() const override { return PlayerHelper::Get().LvlReached(kFirstLevel + 1); }
  bool AutoSkip() const override { return LevelIsInEventState::IsInEvent(); }
  bool CanStartStep() const override {
    return PlayerHelper::Get().LvlReached(kFirstLevel) && IsUndisturbed() && IsRestaurantOpen();
  }
  static bool IsRestaurantOpen() {  // and no gems lie there, which are soon gone
    auto& benches = Manager::Get()->benches;
    return !benches.empty() && benches.front()->countOfOpenedTables() > 0 &&
           !benches.front()->Owner().FindBelow<HardPopup>();
  }

  Routine<> Play() override {
    co_await PointUntil(Unlock(TutorialUnlockButtonType::EventButton), [] {
      return EventInfoWindow::Get() || ProgressEventEntranceWindow::Get() ||
             PlayerHelper::Get().LvlReached(kFirstLevel + 1);
    });
  }
};
TUTORIAL_STEP(TutorialStepOpenEvent)

}  // namespace
