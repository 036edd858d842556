#include "data/tables/SecondaryEventStorage.h"

#include "data/base/TableTexts.h"
#include "data/neighbours/Features.h"

SecondaryEventStorage& SecondaryEventStorage::Get() { return Run::Get<SecondaryEventStorage>(); }
SecondaryEventsScheduleStorage& SecondaryEventsScheduleStorage::Get() {
  return Run::Get<SecondaryEventsScheduleStorage>();
}

void SecondaryEventScheduleData::OnDeSerealized() {
  startTime = Utility::UnixTimeFromText(startTimeDate);
  endTime = Utility::UnixTimeFromText(endTimeDate);
}

void SecondaryEventsScheduleStorage::OnChanged() { SecondaryEvents::Get().InitSecondaryEvents(); }
