#include "events/progress/windows/ProgressEventStageWindow.h"

#include <algorithm>

#include "app/Ticker.h"
#include "engine/tasks/Loop.h"
#include "engine/ui/Templates.h"
#include "game/base/ServerTime.h"
#include "game/events/progress/ProgressEventUserStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/texts/Localization.h"

COMPONENT(ProgressEventStageWindow)

static ProgressEventUserData& Track() { return ProgressEventUserStorage::Get().GetData(); }

void ProgressEventStageWindow::PreInit() {
  GameWindow::PreInit();
  int shownStages = std::max(Track().LastAnimatedStage(), 0);
  MakeItems(shownStages);
  ShowStage();
  OnTick();
  Track().OnStageChanged.Subscribe(this, [this](int) { ShowStage(); });
  Ticker::OnTick().Subscribe(this, [this] { OnTick(); });
  StartRoutine(ShowCompletedStages(shownStages));
}

void ProgressEventStageWindow::MakeItems(int shownStages) {
  auto& event = ProgressEventStorage::Get().GetPlayed();
  for (auto& stage : event.stages) {
    auto* item =
        Templates::Get().Create<ProgressEventStageItemView>(stageItemViewPrefab, *itemViewsContainer);
    if (!item) return;
    using enum ProgressEventStageItemView::State;
    int before = int(items.size());
    item->Configure(event, stage);
    item->SetState(before < shownStages ? Completed : before == shownStages ? Available : NotAvailable);
    items.push_back(item);
  }
  size_t lastCompleted = std::min(size_t(std::max(Track().Stage() - 2, 0)), items.size() - 1);
  scroll->Measure();
  scroll->SetOffset(scroll->PlaceOf(ElementOf(*items.at(lastCompleted))));
}

void ProgressEventStageWindow::ShowStage() {
  constexpr int kStageOf = 1526;
  int count = int(items.size()), stage = std::min(Track().Stage(), count);
  stageText->SetText(Utility::Translate(kStageOf, {std::to_string(stage), std::to_string(count)}));
}

void ProgressEventStageWindow::OnTick() {
  int left = std::max(0, EventScheduleController::Get().LeftTimeToEnd());
  timerText->SetText(Utility::GetLocalizeTime(left));
}

// One after the other, also those that come while the window is open. Who closes it too early sees it again.
Routine<> ProgressEventStageWindow::ShowCompletedStages(int shownStages) {
  co_await Until([this] { return windowState() == WindowState::Showed; });
  for (size_t i = size_t(shownStages); i < items.size(); ++i) {
    int completed = int(i) + 1;
    co_await Until([completed] { return Track().Stage() > completed; });
    co_await items[i]->PlayCompleteAnimation();
    if (i + 1 < items.size()) co_await items[i + 1]->PlayUnlockAnimation();
    if (Track().LastAnimatedStage() < completed) Track().SetLastAnimatedStage(completed);
  }
}
