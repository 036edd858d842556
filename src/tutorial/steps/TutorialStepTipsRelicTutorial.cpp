#include "engine/tasks/Loop.h"
#include "game/money/PlayerHelper.h"
#include "level/Manager.h"
#include "level/tables/Table.h"
#include "level/tables/Tips.h"
#include "tutorial/TutorialBubble.h"
#include "tutorial/steps/RelicStep.h"

namespace {

// The first relic lets guests leave tips, and the very next ones do.
class TutorialStepTipsRelicTutorial : public RelicStep {
  Lesson id() const override { return Lesson::TipsRelicTutorial; }
  std::vector<TutorialUnlockButtonType> UnlockItems() const override {
    return {TutorialUnlockButtonType::RelicWindowButton};
  }
  bool IsAutoFinish() const override { return PlayerHelper::Get().LvlReached(3); }
  bool CanStartStep() const override { return IsUndisturbed() && Manager::Get()->GetTablesLevelSum() > 84; }

  Routine<> Play() override {
    Unlock(TutorialUnlockButtonType::RelicWindowButton);
    co_await GetRelic(RelicType::TipsChance);
    OnFinishStep();
    Manager::Get()->MakeTipsForce();
    co_await LeaveRelics();
    co_await TakeTips();
  }

  static Routine<> TakeTips() {
    constexpr int kTapToCollect = 1217;
    co_await Until(FindTips);
    Ref<Tips> tips = FindTips();
    TutorialBubble::Show(tips->Owner(), {}, [tips] { tips->TakeTips(); }, kTapToCollect);
    AtEnd clear(TutorialBubble::Clear);
    co_await PointAt(tips->Owner());
  }
  static Tips* FindTips() {
    for (auto& table : Manager::Get()->tables) {
      if (auto* tips = table->GetTips()) return tips;
    }
    return nullptr;
  }
};
TUTORIAL_STEP(TutorialStepTipsRelicTutorial)

}  // namespace
