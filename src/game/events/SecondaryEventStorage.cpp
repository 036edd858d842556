#include "game/events/SecondaryEventStorage.h"

#include "engine/base/Log.h"
#include "game/base/TableTexts.h"
#include "game/events/SecondaryEventsScheduleController.h"

SecondaryEventStorage& SecondaryEventStorage::Get() { return Run::Get<SecondaryEventStorage>(); }
SecondaryEventsScheduleStorage& SecondaryEventsScheduleStorage::Get() {
  return Run::Get<SecondaryEventsScheduleStorage>();
}

// Gifts for event tokens could be seen and never bought.
void SecondaryEventData::OnDeSerealized() {
  auto isForEssence = [](auto& gift) {
    return gift.slotType == ShopSlotType::Essence && gift.shopSlotId == 0;
  };
  if (std::erase_if(giftData, isForEssence) > 0)
    Log::Error("Nobody can buy the gifts of seasonal event {} that cost event tokens: they are left out", id);
}

void SecondaryEventScheduleData::OnDeSerealized() {
  startTime = Utility::UnixTimeFromText(startTimeDate);
  endTime = Utility::UnixTimeFromText(endTimeDate);
}

void SecondaryEventsScheduleStorage::OnChanged() { SecondaryEventsScheduleController::Get().Init(); }
