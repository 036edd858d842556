#include "events/progress/ProgressEventProgressBar.h"

#include "game/base/Currency.h"
#include "game/events/progress/ProgressEventStageController.h"
#include "game/events/progress/ProgressEventStorage.h"
#include "game/events/progress/ProgressEventUserStorage.h"

COMPONENT(ProgressEventProgressBar)

void ProgressEventProgressBar::OnFirstFrame() { OnFrame(); }

void ProgressEventProgressBar::OnFrame() {
  auto& track = ProgressEventUserStorage::Get().GetData();
  if (shown == track.StageProgress() && shownStage == track.Stage()) return;
  bool isNextStage = shownStage != 0 && shownStage != track.Stage();
  shown = track.StageProgress();
  shownStage = track.Stage();
  bool isComplete = ProgressEventStageController::IsComplete();
  progressText->Owner().SetActive(!isComplete);
  maxText->Owner().SetActive(isComplete);
  double goal = isComplete ? 1 : ProgressEventStorage::Get().GetPlayed().GetMaxProgress(track.Stage());
  fillImage->fill = isComplete ? 1 : float(shown / goal);
  auto text = [](double value) { return Currency(CurrencyType::Soft, value).ToString(); };
  progressText->SetText(text(shown) + " / " + text(goal));
  auto& stars = ElementOf(*starParticles);
  stars.ChangeLayout().shift.x = (fillImage->fill - 0.5f) * fillBackgroundTransform->Size().x;
  if (isNextStage) starParticles->Play();
}
