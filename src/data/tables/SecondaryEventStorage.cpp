#include "data/tables/SecondaryEventStorage.h"

#include "data/base/TableTexts.h"
#include "data/neighbours/EventSchedule.h"

void SecondaryEventScheduleData::OnDeSerealized() {
  startTime = Utility::UnixTimeFromText(startTimeDate);
  endTime = Utility::UnixTimeFromText(endTimeDate);
}

void SecondaryEventsScheduleStorage::InitItems() {
  BaseDataStorage::InitItems();
  Upward<EventSchedule>::Get().InitSecondaryEvents();
}
void SecondaryEventsScheduleStorage::UpdateItemByRemoteConfig(const SecondaryEventScheduleData& item) {
  BaseDataStorage::UpdateItemByRemoteConfig(item);
  Upward<EventSchedule>::Get().InitSecondaryEvents();
}
