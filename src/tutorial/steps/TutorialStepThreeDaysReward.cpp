#include "days/ThreeDaysRewardWindow.h"
#include "game/money/PlayerHelper.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "tutorial/TutorialStep.h"

namespace {

// The gift basket holds something small for three days, again and again.
class TutorialStepThreeDaysReward : public TutorialStep {
  Lesson id() const override { return Lesson::ThreeDaysReward; }
  std::vector<TutorialUnlockButtonType> UnlockItems() const override {
    return {TutorialUnlockButtonType::ThreeDaysReward};
  }
  bool IsAutoFinish() const override {
    return HasTaken() || PlayerHelper::Get().LvlReached(4) ||
           !FeaturesDisablingStorage::Get().IsThreeDaysEnabled();
  }
  bool CanStartStep() const override {
    constexpr int kBusy = 14;
    return IsUndisturbed() &&
           (Manager::Get()->benches.empty() || Manager::Get()->benches.front()->Lvl() > kBusy);
  }

  Routine<> Play() override {
    auto button = Unlock(TutorialUnlockButtonType::ThreeDaysReward);
    while (!HasTaken()) {
      co_await FocusOnRectTransform(button, ThreeDaysRewardWindow::Get);
      Ref<ThreeDaysRewardRow> row = ThreeDaysRewardWindow::Get()->GetFirstRow();
      if (!row) co_return;
      row->SetButtonsState(false);
      AtEnd release([row] {
        if (row) row->SetButtonsState(true);
      });
      co_await FocusOnRectTransform(
          &row->GetTakeButtonTransform(), [&] { return HasTaken() || !row; }, &ElementOf(*row));
    }
  }

  static bool HasTaken() { return PlayerUserStorage::Get().GetThreeDaysRewardFirstGetTime() != 0; }
};
TUTORIAL_STEP(TutorialStepThreeDaysReward)

}  // namespace
