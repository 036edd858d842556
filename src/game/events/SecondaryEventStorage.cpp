#include "game/events/SecondaryEventStorage.h"

#include "game/base/TableTexts.h"
#include "game/events/SecondaryEvents.h"

SecondaryEventStorage& SecondaryEventStorage::Get() { return Run::Get<SecondaryEventStorage>(); }
SecondaryEventsScheduleStorage& SecondaryEventsScheduleStorage::Get() {
  return Run::Get<SecondaryEventsScheduleStorage>();
}

void SecondaryEventScheduleData::OnDeSerealized() {
  startTime = Utility::UnixTimeFromText(startTimeDate);
  endTime = Utility::UnixTimeFromText(endTimeDate);
}

void SecondaryEventsScheduleStorage::OnChanged() { SecondaryEvents::Get().InitSecondaryEvents(); }
