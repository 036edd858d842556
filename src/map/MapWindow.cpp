#include "map/MapWindow.h"

#include "engine/base/Log.h"
#include "game/level/LevelHelper.h"
#include "game/restaurants/CityStorage.h"
#include "game/texts/Localization.h"
#include "level/LevelController.h"
#include "modules/content_management/LocalContentTools.h"
#include "sound/SoundsManager.h"

COMPONENT(MapWindow)

Task<> MapWindow::ShowAsync(bool nextCity, WindowPriority priority) {
  co_await OpenInTurn(priority, [=](auto& map) { map._nextCity = nextCity; });
}

void MapWindow::PreInit() {
  GameWindow::PreInit();
  SoundsManager::Get().PlayOneShotUI(AudioClips::MAP_OPEN);
  _mapLevelBubble->Owner().SetActive(false);
  _finalRoute->Hide();
  auto& city = *LevelHelper::Get().GetCurrentCity();
  ShowCar(city.carId);
  ShowCity(city);
  ShowLevels(city);
  _scrollRect->isLocked = true;
}

void MapWindow::ShowCar(int carId) {
  for (auto& car : _mapCars) car->Owner().SetActive(false);
  bool isKnown = carId > 0 && carId <= int(_mapCars.size());
  _currentCar = _mapCars[isKnown ? size_t(carId - 1) : 0];
  _currentCar->Owner().SetActive(true);
}

void MapWindow::ShowCity(const CityData& city) {
  cityName->SetText(Utility::Translate(city.name));
  auto& content = LocalContentTools::Get();
  for (auto [address, image] : {std::pair(&city.lowImage, &lowImage),
                                {&city.middleImage, &middleImage},
                                {&city.highImage, &highImage},
                                {&city.icon, &cityIcon}}) {
    content.SetSprite(this, *address, **image).Forget();
  }
}

void MapWindow::ShowLevels(const CityData& city) {
  int current = LevelHelper::Get().GetCurrentLevel()->id;
  bool opened = true;
  for (size_t i = 0; i < _levels.size(); ++i) {
    bool isLevel = i < city.lvls.size();
    _levels[i]->Owner().SetActive(isLevel);
    if (!isLevel) continue;
    bool isCurrent = city.lvls[i] == current;
    _levels[i]->Init(opened, isCurrent, !_nextCity, *LevelStorage::Get().GetObjectByID(city.lvls[i]));
    if (!isCurrent) continue;
    opened = false;
    _currentLevel = _levels[i];
    if (!_nextCity) _mapLevelBubble->Init(*_currentLevel);
  }
  if (city.lvls.size() > _levels.size())
    Log::Error("The map has no place for some levels of city {}", city.id);
  ScrollTo(*_currentLevel);
}

// The first restaurant stands at the lower end.
void MapWindow::ScrollTo(const MapLevel& level) {
  auto place = [](const MapLevel& at) { return ElementOf(at).GetLayout().shift.y; };
  float first = place(*_levels.front()), last = place(*_levels.back());
  float share = first == last ? 0 : (place(level) - first) / (last - first);
  _scrollRect->Measure();
  _scrollRect->SetOffset((1 - share) * _scrollRect->LastOffset());
}

void MapWindow::Init() {
  GameWindow::Init();
  StartRoutine(_nextCity ? OpenFirstLevel() : ShowBubble());
}

Routine<> MapWindow::ShowBubble() {
  co_await _currentLevel->Route().ShowPinAnimation();
  _mapLevelBubble->Owner().SetActive(true);
  co_await _mapLevelBubble->Show();
  canShowTutor = true;
  _scrollRect->isLocked = false;
}

Routine<> MapWindow::OpenFirstLevel() {
  co_await _currentLevel->OpenIconAnimation();
  co_await _currentLevel->Route().ShowPinAnimation();
  Hide();
}

void MapWindow::DisableClosing() {
  closeButton->SetInteractable(false);
  _canClose = false;
}

void MapWindow::HideCurrentLevelPin(const MapRoute& newRoute) {
  if (_currentLevel && &_currentLevel->Route() != &newRoute) _currentLevel->Route().HidePin();
}

void MapWindow::BubbleClaimButtonClick() {
  if (_claimClicked || !canShowTutor) return;
  _claimClicked = true;
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
  StartRoutine(GoToNextLevel());
  _mapLevelBubble->Close();
}

Routine<> MapWindow::GoToNextLevel() {
  DisableClosing();
  co_await _currentLevel->CompleteAnimation();
  if (auto* next = NextLevel()) {
    co_await next->GoToNextLevel();
    LoadNextLevel();
  } else {
    co_await _finalRoute->GoToNextLevel();
    co_await _currentCar->GoToNextCity();
    LoadNextCity();
  }
}

MapLevel* MapWindow::NextLevel() const {
  auto next = std::ranges::find(_levels, _currentLevel) + 1;
  return next != _levels.end() && (*next)->Owner().IsActive() ? next->Get() : nullptr;
}

void MapWindow::LoadNextLevel() {
  SoundsManager::Get().PlayOneShotUI(AudioClips::MAP_CLOSE);
  LevelController::Get().GoNextLevel(false);
  Hide();
}

// The new city's map comes when this one has gone.
void MapWindow::LoadNextCity() {
  SoundsManager::Get().PlayOneShotUI(AudioClips::MAP_CLOSE);
  Hide();
  LevelController::Get().GoNextLevel(true);
}
