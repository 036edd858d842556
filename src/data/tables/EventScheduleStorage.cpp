#include "data/tables/EventScheduleStorage.h"

#include "data/base/TableTexts.h"
#include "data/tables/CityStorage.h"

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

void EventScheduleStorage::InitItems() {
  BaseDataStorage::InitItems();
  Upward<EventSchedule>::Get().Init();
}
void EventScheduleStorage::UpdateItemByRemoteConfig(const EventScheduleData& item) {
  BaseDataStorage::UpdateItemByRemoteConfig(item);
  Upward<EventSchedule>::Get().Init();
}
