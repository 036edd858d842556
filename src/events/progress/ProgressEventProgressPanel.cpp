#include "events/progress/ProgressEventProgressPanel.h"

#include <algorithm>

#include "engine/tasks/Loop.h"
#include "events/progress/level/ProgressEventChestStageView.h"
#include "events/progress/level/ProgressEventManager.h"
#include "events/progress/windows/ProgressEventStageWindow.h"
#include "game/base/ServerTime.h"
#include "game/events/progress/ProgressEventStorage.h"
#include "game/events/progress/ProgressEventUserStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/texts/Localization.h"
#include "level/ClickManager.h"

COMPONENT(ProgressEventProgressPanel)

void ProgressEventProgressPanel::OnStageClick() {
  ProgressEventStageWindow::ShowAsync(WindowPriority::FromClick).Forget();
}

void ProgressEventProgressPanel::OnProgressBarClick() {
  if (auto* level = ProgressEventManager::Get())
    ClickManager::Get()->TryMoveCameraToObject(level->stages->ScrollFinalPoint());
}

Routine<> ProgressEventProgressPanel::Refresh() {
  constexpr int kStageOf = 1526;
  for (;; co_await Seconds(0.5)) {
    int count = ProgressEventStorage::Get().GetPlayed().StagesCount();
    int stage = std::min(ProgressEventUserStorage::Get().GetData().Stage(), count);
    stageText->SetText(Utility::Translate(kStageOf, {std::to_string(stage), std::to_string(count)}));
    auto* event = EventScheduleController::Get().CurrentEvent();
    if (event) timerText->SetText(Utility::GetLocalizeTime(event->EndTime() - Utility::GetUnixTime()));
  }
}
