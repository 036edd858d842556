#include "data/tables/SecondaryEventStorage.h"

#include "data/base/TableTexts.h"
#include "data/neighbours/EventSchedule.h"

void SecondaryEventScheduleData::OnDeSerealized() {
  startTime = Utility::UnixTimeFromText(startTimeDate);
  endTime = Utility::UnixTimeFromText(endTimeDate);
}

void SecondaryEventsScheduleStorage::OnChanged() { Upward<EventSchedule>::Get().InitSecondaryEvents(); }
