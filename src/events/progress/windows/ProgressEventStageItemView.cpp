#include "events/progress/windows/ProgressEventStageItemView.h"

#include "engine/tasks/Loop.h"
#include "game/events/progress/ProgressEventUserStorage.h"
#include "game/texts/Localization.h"

COMPONENT(ProgressEventStageItemView)

using Utility::Translate;

void ProgressEventStageItemView::Configure(const ProgressEventConfig& event,
                                           const ProgressEventStageConfig& stage) {
  constexpr int AVAILABLE_STAGE_LOCALIZATION_ID = 1538, NOT_AVAILABLE_STAGE_LOCALIZATION_ID = 1539;
  number = stage.stage;
  goal = stage.maxProgress;
  for (auto& line : topLine) line->SetActive(number > 1);
  for (auto& line : bottomLine) line->SetActive(number < event.StagesCount());
  for (auto& text : stageNumberText) text->SetText(std::to_string(number));
  availableText->SetText(Translate(AVAILABLE_STAGE_LOCALIZATION_ID, {Currency::ToString(goal, 0)}));
  notAvailableText->SetText(Translate(NOT_AVAILABLE_STAGE_LOCALIZATION_ID, {std::to_string(number - 1)}));
  UseColours(SOStorages::Get()->progressEventStageColorStorage.GetVo(stage.type));
  rewardView->Init(stage.rewards.GetSingleReward());
  ProgressEventUserStorage::Get().GetData().OnSomethingChanged.Subscribe(this, [this] { ShowProgress(); });
  ShowProgress();
}

void ProgressEventStageItemView::UseColours(const ProgressEventStageColorVo& colours) {
  for (auto& image : backgroundImage) image->tint = colours.backgroundColor;
  for (auto& image : leftBackgroundImage) image->tint = colours.leftBackgroundColor;
  for (auto& text : {availableText, notAvailableText}) text->colour = colours.notCompletedTextColor;
  lockImage->tint = colours.lockImageColor;
  fillImage->emptyTint = colours.backgroundProgressColor;
}

void ProgressEventStageItemView::SetState(State state) {
  bool isCompleted = state == State::Completed;
  checkMarkImage->SetActive(isCompleted);
  availablePanel->SetActive(!isCompleted);
  notAvailablePanel->SetActive(state == State::NotAvailable);
  isCompleted ? rewardView->SetCompleted() : rewardView->SetDefaultColors();
}

// It stays full when the next stage has begun, until that was shown.
void ProgressEventStageItemView::ShowProgress() {
  auto& track = ProgressEventUserStorage::Get().GetData();
  float share = track.Stage() == number ? float(track.StageProgress() / goal) : track.Stage() > number;
  if (share == fillImage->fill) return;
  fillImage->fill = share;
  auto& stars = ElementOf(*starParticles);
  stars.ChangeLayout().shift.x = (share - 0.5f) * ElementOf(*fillImage).Size().x;
  starParticles->Play();
}

Routine<> ProgressEventStageItemView::PlayCompleteAnimation() {
  rewardView->SetCompleted();
  checkMarkImage->SetActive(true);
  co_await Play("Complete");
  availablePanel->SetActive(false);
}

Routine<> ProgressEventStageItemView::PlayUnlockAnimation() {
  co_await Play("Unlock");
  notAvailablePanel->SetActive(false);
}

Routine<> ProgressEventStageItemView::Play(std::string_view trigger) {
  isMoving = true;
  Animator::Of(Owner()).SetTrigger(trigger);
  co_await Until([this] { return !isMoving; });
}
