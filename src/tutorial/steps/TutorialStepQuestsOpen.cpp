#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "level/Manager.h"
#include "level/benches/Bench.h"
#include "quests/QuestWidget.h"
#include "tutorial/TutorialStep.h"

namespace {

// In the second restaurant there is a small goal to follow. Whoever asks for it shall be able to pay for his
// first bench.
class TutorialStepQuestsOpen : public TutorialStep {
  Lesson id() const override { return Lesson::QuestsOpen; }
  // Also if he has done all of this restaurant before there was a tutorial.
  bool AutoSkip() const override {
    return FeaturesDisablingStorage::Get().QuestsAreDisabled() ||
           (IsTime() && !QuestWidget::Get()->Panel().HasQuest());
  }
  bool CanStartStep() const override { return IsTime() && !QuestWidget::Get()->IsInactive(); }
  static bool IsTime() { return PlayerHelper::Get().LvlReached(2) && IsUndisturbed() && QuestWidget::Get(); }

  Routine<> Play() override {
    Ref<QuestPanel> panel = &QuestWidget::Get()->Panel();
    panel->IsClicked = false;
    co_await FocusOnRectTransform(&ElementOf(*panel), [panel] { return !panel || panel->IsClicked; });
    PayForBench();
  }

  static void PayForBench() {
    auto& benches = Manager::Get()->benches;  // the cheapest first
    if (benches.empty() || LevelHelper::Get().CanPay(benches.front()->InstallPrice())) return;
    LevelHelper::Get().AddMoney(benches.front()->InstallPrice());
  }
};
TUTORIAL_STEP(TutorialStepQuestsOpen)

}  // namespace
