#include "game/restaurants/EventScheduleStorage.h"

#include "game/base/TableTexts.h"
#include "game/restaurants/CityStorage.h"
#include "game/restaurants/EventScheduleController.h"

EventScheduleStorage& EventScheduleStorage::Get() { return Run::Get<EventScheduleStorage>(); }

void EventScheduleData::OnDeSerealized() {
  startTime = Utility::UnixTimeFromText(startTimeDate);
  endTime = Utility::UnixTimeFromText(endTimeDate);
  UpdateDataAfterUpdateApp();
}

void EventScheduleData::UpdateDataAfterUpdateApp() {
  auto* city = CityStorage::Get().GetObjectByID(cityNom);
  if (!city) return;
  isStoryMod = city->eventType == EEventType::StoryMode;
  eventType = city->eventType;
  temporaryEquipmentsIds = city->temporaryEquipmentsIds;
  eventTokenIconPath = city->eventTokenIcon;
  eventTokenPrefabPath = city->eventTokenPrefab;
  wheelOfFortuneId = city->wheelOfFortuneId;
}

void EventScheduleStorage::OnChanged() { EventScheduleController::Get().Init(); }
