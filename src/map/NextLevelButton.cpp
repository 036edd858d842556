#include "map/NextLevelButton.h"

#include <fmt/format.h>

#include "engine/input/Touchable.h"
#include "engine/tasks/Loop.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/CityStorage.h"
#include "hud/buttons/ShowBadge.h"
#include "level/LevelController.h"
#include "map/MapWindow.h"

COMPONENT(NextLevelButton)

void NextLevelButton::OnCreate() {
  LevelController::Get().OnLevelGameObjectLoaded.Subscribe(this, [this] { LevelChanged(); });
  if (PlayerUserStorage::Get().IsInited()) LevelChanged();
}

void NextLevelButton::LevelChanged() {
  auto& cities = CityStorage::Get();
  int level = PlayerUserStorage::Get().GetData().level;
  _levelText->SetText(fmt::format("{}-{}", cities.GetCityNumber(cities.GetCityByLevel(level)),
                                  cities.GetLevelNumberInCity(level)));
}

Routine<> NextLevelButton::ShowPin() {
  for (;; co_await Seconds(.3)) ShowBadge(*pin, LevelController::IsLevelComplete());
}

void NextLevelButton::OnGoNextLevelClick() {
  MapWindow::ShowAsync(false, WindowPriority::FromClick).Forget();
}

void NextLevelButton::StartWait() { Touchable::Of(*_button).Rest(1); }
