#include "game/restaurants/EventScheduleController.h"

#include "engine/base/Lists.h"
#include "game/base/ServerTime.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/RunningLevel.h"

namespace {

template <class C>
const EventScheduleData* FirstEvent(const C& condition) {
  for (auto& event : EventScheduleStorage::Get().All()) {
    if (condition(event)) return &event;
  }
  return nullptr;
}

// A new version of the game can move a running event to another city. Who has begun it goes on where he is.
void StayInPlayersCity(int eventId) {
  auto& event = *EventScheduleStorage::Get().RowToChange(eventId);
  auto& cities = CityStorage::Get();
  auto& player = PlayerUserStorage::Get();
  if (player.GetData().lastPlayerEventId != event.id) return;  // he may still stand in the one before
  int level = player.EventLevelPlayedBetween(event.StartTime(), event.EndTime());
  auto* playersCity = level ? cities.GetCityDataByLevel(level) : nullptr;
  auto* city = cities.GetObjectByID(event.cityNom);
  if (!playersCity || (city && Contains(city->lvls, level))) return;
  event.cityNom = playersCity->id;
  event.UpdateDataAfterUpdateApp();
}

}  // namespace

EventScheduleController& EventScheduleController::Get() { return Run::Get<EventScheduleController>(); }

// The calendar is read before the backend's time is known.
EventScheduleController::EventScheduleController() {
  Utility::OnTimeDiffServerSet().Subscribe(this, [this] { UpdateInfo(); });
}

void EventScheduleController::UpdateInfo() {
  if (!Utility::IsSetTimeDiffServer()) return;
  int now = Utility::GetUnixTime();
  currentEvent = FirstEvent([&](auto& event) { return event.StartTime() <= now && now < event.EndTime(); });
  if (currentEvent) StayInPlayersCity(currentEvent->id);
  int end = currentEvent ? currentEvent->EndTime() : now;
  nextEvent = FirstEvent([&](auto& event) { return event.StartTime() >= end; });
  _isInitialized = true;
  OnUpdated.Raise();
}

int EventScheduleController::LeftTimeToEnd() {
  if (!_isInitialized) UpdateInfo();
  int now = Utility::GetUnixTime();
  bool hasChanged = currentEvent ? currentEvent->EndTime() < now : nextEvent && nextEvent->StartTime() <= now;
  if (hasChanged) UpdateInfo();
  return currentEvent ? currentEvent->EndTime() - now : -1;
}

int EventScheduleController::LeftTimeToStart() {
  if (!_isInitialized) UpdateInfo();
  int now = Utility::GetUnixTime();
  bool isRunning = currentEvent && currentEvent->EndTime() > now;
  if (isRunning || !nextEvent) return -1;
  int left = nextEvent->StartTime() - now;
  if (left < 0) UpdateInfo();
  return left;
}

const CityData* EventScheduleController::CurrentEventCityData() const {
  return currentEvent ? CityStorage::Get().GetObjectByID(currentEvent->cityNom) : nullptr;
}

int EventScheduleController::EventId() const {
  auto* city = CurrentEventCityData();
  return city ? city->eventId : 1;
}

EEventType EventScheduleController::CurrentEventType() const {
  return LevelIsInEventState::IsInEvent() && currentEvent ? currentEvent->EventType() : EEventType::Default;
}
