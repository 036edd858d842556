#include "engine/tasks/Loop.h"
#include "equipment/chests/ChestWidget.h"
#include "equipment/clothes/ClothesExchange.h"
#include "equipment/clothes/WearController.h"
#include "equipment/clothes/WearWindow.h"
#include "game/chests/ChestStorage.h"
#include "game/clothes/EquipmentHelper.h"
#include "game/events/ActionController.h"
#include "game/money/PlayerHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "hud/HUDView.h"
#include "quests/QuestNotif.h"
#include "quests/QuestWindow.h"
#include "tutorial/steps/BenchStep.h"
#include "tutorial/steps/ClothesStep.h"

namespace {

// An event's restaurant begins with its first bench, as all do. What counts there are its goals.
class EventBenchStep : public BenchStep {
 protected:
  bool IsAutoFinish() const override { return !AutoSkip() && FirstBench(true); }
  bool CanStartStep() const override { return CanRaise(FirstBench(false)); }

  static Routine<> ShowGoals() {
    constexpr double kUntilNews = 0.5;
    co_await Until([] { return ActionController::Get().CurrentQuestIndex() != 0; });
    co_await Seconds(kUntilNews);
    co_await Until([] { return QuestWindow::Get() || (!IsGoalNews() && IsUndisturbed()); });
    if (!QuestWindow::Get())
      co_await FocusOnRectTransform(HUDView::Get()->questBtnBackground, QuestWindow::Get);
  }
  static bool IsGoalNews() { return HUDView::Get()->notifPlaceholder->FindBelow<QuestNotif>(); }
};

class TutorialStepDefaultEvent : public EventBenchStep {
  Lesson id() const override { return Lesson::DefaultEvent; }
  std::optional<EEventType> Event() const override { return EEventType::Default; }

  Routine<> Play() override {
    co_await RaiseLevel(FirstBench(false));
    OnFinishStep();
    co_await ShowGoals();
  }
};
TUTORIAL_STEP(TutorialStepDefaultEvent)

// The story's cook wears nothing from home. His first clothes come in the first crate, and tokens of the
// event with them, which make them better.
class TutorialStepStoryModEvent : public EventBenchStep, ClothesStep {
  Lesson id() const override { return Lesson::StoryModEvent; }
  std::optional<EEventType> Event() const override { return EEventType::StoryMode; }
  bool IsAutoFinish() const override { return EventBenchStep::IsAutoFinish() && !FindChest(); }
  bool CanStartStep() const override {
    return FirstBench(true) ? IsUndisturbed() : EventBenchStep::CanStartStep();
  }

  Routine<> Play() override {
    if (!FirstBench(true)) co_await RaiseLevel(FirstBench(false));
    co_await OpenBox(FirstBench(true));
    if (int chest = FindChest()) {
      co_await Until([=] { return IsUndisturbed() && ChestWidget::Get()->GetOpenableCount(chest) > 0; });
      co_await OpenChest({});
    }
    OnFinishStep();
    if (!WearController::GetItems().empty()) {
      co_await PutOnBest();
      co_await RaiseClothes();
    }
    co_await ShowGoals();
  }

  static int FindChest() {
    for (auto& chest : PlayerUserStorage::Get().GetChestsInStock()) {
      auto* row = ChestStorage::Get().GetObjectByID(chest.id, true);
      if (row && row->eventType == EEventType::StoryMode) return chest.id;
    }
    return 0;
  }

  static Routine<> RaiseClothes() {
    auto slot = [] { return WearWindow::Get() ? WearWindow::Get()->GetEquippedSlot() : nullptr; };
    auto isRaised = [&] { return !slot() || slot()->GetEquippedData()->lvl > 1; };
    if (isRaised() || !CanPay(*slot()->GetEquippedData())) co_return;
    co_await FocusOnRectTransform(&ElementOf(*slot()->LvlUpButton), isRaised);
  }
  static bool CanPay(const EquipmentUserDataElement& item) {
    return PlayerHelper::Get().CanBuy(ClothesExchange::LevelCurrency(), EquipmentHelper::GetLvlUpCost(item));
  }
};
TUTORIAL_STEP(TutorialStepStoryModEvent)

}  // namespace
