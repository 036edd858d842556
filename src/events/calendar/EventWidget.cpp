#include "events/calendar/EventWidget.h"

#include "app/Ticker.h"
#include "events/calendar/EventInfoController.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/EventScheduleController.h"
#include "game/restaurants/RunningLevel.h"
#include "game/texts/Localization.h"
#include "hud/buttons/ShowBadge.h"
#include "level/LevelController.h"
#include "sound/SoundsManager.h"

COMPONENT(EventWidget)

// He hasn't looked after his place there for long.
static bool IsMissed() {
  int seen = PlayerUserStorage::Get().GetData().lastOnlineEventTime;
  return EventScheduleController::Get().IsEventActive() &&
         Utility::GetUnixTime() - seen >= SettingsStorage::Get().GetDefaultAFKTime();
}

void EventWidget::OnCreate() {
  Ticker::OnTick().Subscribe(this, [this] { Refresh(); });
  Refresh();
}

void EventWidget::Refresh() {
  bool isInEvent = LevelIsInEventState::IsInEvent();
  timerGO->SetActive(!isInEvent);
  if (!PlayerUserStorage::Get().IsInited() || !Utility::IsSetTimeDiffServer()) return;
  ShowBadge(*_pin, !isInEvent && _myLockedButton->IsUnlocked() && IsMissed());
  if (isInEvent) return;
  ShowTime();
  if (_icon) ShowCity();
}

void EventWidget::ShowTime() {
  auto& events = EventScheduleController::Get();
  int toEnd = events.LeftTimeToEnd();
  timer->colour = toEnd >= 0 ? waitEndColor : waitNextColor;
  timer->SetText(Utility::GetLocalizeTime(std::max(0, toEnd >= 0 ? toEnd : events.LeftTimeToStart())));
}

void EventWidget::ShowCity() {
  auto& events = EventScheduleController::Get();
  auto* event = events.CurrentEvent() ? events.CurrentEvent() : events.NextEvent();
  auto* shown = event ? CityStorage::Get().GetObjectByID(event->cityNom) : nullptr;
  if (shown && std::exchange(city, shown) != shown) _icon->SetSprite(shown->eventIconSmall);
}

void EventWidget::Click() {
  if (!_myLockedButton->TryClick()) return;
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
  if (LevelIsInEventState::IsInEvent()) {
    LevelController::Get().SwitchEventState(false);
  } else {
    EventInfoController::OpenInfoWindow();
  }
}
