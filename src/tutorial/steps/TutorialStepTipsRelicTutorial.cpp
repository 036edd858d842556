#include "engine/tasks/Loop.h"
#include "equipment/relics/CardShowWindow.h"
#include "equipment/relics/RelicWindow.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/relics/RelicHelper.h"
#include "level/Manager.h"
#include "level/tables/Table.h"
#include "level/tables/Tips.h"
#include "tutorial/TutorialBubble.h"
#include "tutorial/TutorialStep.h"

namespace {

// The first relic lets guests leave tips, and the very next ones do.
class TutorialStepTipsRelicTutorial : public TutorialStep {
  int id() const override { return 7; }
  std::vector<TutorialUnlockButtonType> UnlockItems() const override {
    return {TutorialUnlockButtonType::RelicWindowButton};
  }
  bool IsAutoFinish() const override { return PlayerHelper::Get().LvlReached(3); }
  bool CanStartStep() const override { return IsUndisturbed() && Manager::Get()->GetTablesLevelSum() > 84; }

  Routine<> Play() override {
    auto* button = Unlock(TutorialUnlockButtonType::RelicWindowButton);
    while (!HasRelic()) {
      co_await FocusOnRectTransform(button, IsOpen);
      co_await (PlayerUserStorage::Get().RelicsAreAlternative() ? ChooseRelic() : OpenNextRelic());
    }
    OnFinishStep();
    Manager::Get()->MakeTipsForce();
    co_await Leave();
    co_await TakeTips();
  }

  static bool HasRelic() { return RelicHelper::GetValue(RelicType::TipsChance) > 0; }
  static bool IsOpen() { return RelicWindow::Get() && !RelicWindow::Get()->IsHiding(); }

  static Routine<> OpenNextRelic() {
    co_await FocusOnRectTransform(RelicWindow::Get()->GetOpenNewRelicButton(),
                                  [] { return HasRelic() || !IsOpen(); });
    if (IsOpen()) co_await FocusOnRectTransform(RelicWindow::Get()->GetFirstRelic(), CardShowWindow::Get);
  }
  static Routine<> ChooseRelic() {
    co_await FocusOnRectTransform(RelicWindow::Get()->GetFirstRelic(), CardShowWindow::Get);
    co_await FocusOnRectTransform(&CardShowWindow::Get()->BuyButton(),
                                  [] { return HasRelic() || !CardShowWindow::Get(); });
  }

  // He may look at the relic as long as he likes.
  static Routine<> Leave() {
    co_await Until([] { return !CardShowWindow::Get() || CardShowWindow::Get()->IsHiding(); });
    if (IsOpen())
      co_await FocusOnRectTransform(&RelicWindow::Get()->GetCloseButtonContainer(), [] { return !IsOpen(); });
  }

  static Routine<> TakeTips() {
    constexpr int kTapToCollect = 1217;
    co_await Until(FindTips);
    Ref<Tips> tips = FindTips();
    TutorialBubble::Show(
        tips->Owner(), {}, [tips] { tips->TakeTips(); }, kTapToCollect);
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
