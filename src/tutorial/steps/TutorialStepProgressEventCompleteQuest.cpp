#include <algorithm>

#include "game/level/LevelHelper.h"
#include "game/quests/QuestPoolStorage.h"
#include "quests/ThreeQuestsWidget.h"
#include "tutorial/steps/ProgressEventStep.h"

namespace {

// A quest that is done wants a tap for its reward.
class TutorialStepProgressEventCompleteQuest : public ProgressEventStep {
  Lesson id() const override { return Lesson::ProgressEventCompleteQuest; }
  bool HasDoneSo() const override {
    return std::ranges::any_of(LevelHelper::Get().GetCurrentLevel()->GetAllQuestPools(), [](auto* pool) {
      return pool && std::ranges::any_of(pool->Quests(), IsReceived);
    });
  }
  bool CanStartStep() const override { return IsUndisturbed() && DoneQuest(); }
  static QuestPanel* DoneQuest() {
    return ThreeQuestsWidget::Get() ? ThreeQuestsWidget::Get()->GetCompletedQuestButton() : nullptr;
  }
  static bool IsReceived(const QuestData* quest) { return Quest(*quest).IsReceived(); }

  Routine<> Play() override {
    auto* panel = DoneQuest();
    co_await FocusOnRectTransform(&ElementOf(*panel),
                                  [quest = &panel->Current().Data()] { return IsReceived(quest); });
  }
};
TUTORIAL_STEP(TutorialStepProgressEventCompleteQuest)

}  // namespace
