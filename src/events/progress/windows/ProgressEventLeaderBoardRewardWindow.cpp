#include "events/progress/windows/ProgressEventLeaderBoardRewardWindow.h"

#include "game/events/progress/ProgressEventLeaderBoardStorage.h"
#include "game/events/progress/ProgressEventStorage.h"
#include "game/texts/Localization.h"

COMPONENT(ProgressEventLeaderBoardRewardWindow)

void ProgressEventLeaderBoardRewardWindow::PreInit() {
  GameWindow::PreInit();
  auto& interval = ProgressEventLeaderBoardStorage::Get().GetIntervalByIdAndPlace(
      ProgressEventStorage::Get().GetPlayed().id, MEDAL_PLACES);
  rewardLocalizationText->SetText(Utility::Translate(interval.rewardWindowLocalizationId));
  ConfigurePlaceNumber(MEDAL_PLACES);
}

void ProgressEventLeaderBoardRewardWindow::ConfigurePlaceNumber(int place) {
  bool hasMedal = place <= MEDAL_PLACES;
  numberText->Owner().SetActive(!hasMedal);
  medalImage->Owner().SetActive(hasMedal);
  numberText->SetText(std::to_string(place));
  if (place == 1) medalImage->SetSprite(firstPlaceMedalSprite);
  if (place == 2) medalImage->SetSprite(secondPlaceMedalSprite);
  if (place == 3) medalImage->SetSprite(thirdPlaceMedalSprite);
}
