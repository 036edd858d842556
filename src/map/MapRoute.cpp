#include "map/MapRoute.h"

#include "map/MapWindow.h"
#include "sound/SoundsManager.h"

COMPONENT(MapRoute)
COMPONENT(MapCar)

Task<> MapRoute::GoToNextLevel() {
  SetPointEnabled(false);
  _animator->SetTrigger("Start");
  SoundsManager::Get().PlayOneShotUI(AudioClips::MAP_DRAWING_PATH);
  return OnAnimationEnd.Next();
}

void MapRoute::AnimationEnd() {
  SetPointEnabled(true);
  OnAnimationEnd.Send();
  SoundsManager::Get().PlayOneShotUI(AudioClips::MAP_NEW_LOCATION);
}

Task<> MapRoute::ShowPinAnimation() {
  _animator->SetTrigger("ShowPin");
  return OnShowPinAnimationEnd.Next();
}

void MapRoute::ShowPin() {
  _pin->alpha = 1;
  if (auto* map = MapWindow::Get()) map->HideCurrentLevelPin(*this);
  SoundsManager::Get().PlayOneShotUI(AudioClips::MAP_START_POINT_APPEAR);
}

void MapRoute::Show() {
  ShowPin();
  _canvasGroup->alpha = 1;
}

Task<> MapCar::GoToNextCity() {
  _animator->SetTrigger("Start");
  return OnAnimationEnd.Next();
}
