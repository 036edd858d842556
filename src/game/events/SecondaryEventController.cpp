#include "game/events/SecondaryEventController.h"

#include <functional>

#include "game/base/SettingsStorage.h"
#include "game/events/AnimalUserStorage.h"
#include "game/events/SecondaryEventsScheduleController.h"
#include "game/level/LevelHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/restaurants/EventScheduleController.h"

namespace SecondaryEventController {

static SecondaryEventsScheduleController::Events RunningEvents() {
  constexpr auto kFilling = SecondaryEventType::Filling;
  auto& calendar = SecondaryEventsScheduleController::Get();
  if (calendar.ActiveEvents().empty() || !AreEventButtonsActive(kFilling)) return {};
  auto events = calendar.GetActiveEvents(kFilling, false);
  std::erase_if(events,
                [](auto* event) { return !SecondaryEventStorage::Get().GetObjectByID(event->eventItemId); });
  return events;
}

static const SecondaryEventData& DataOf(const SecondaryEventScheduleData& event) {
  return *SecondaryEventStorage::Get().GetObjectByID(event.eventItemId);
}

bool AreEventButtonsActive(SecondaryEventType type) {
  if (EventScheduleController::Get().IsProgressEvent()) return false;
  if (type == SecondaryEventType::Filling && !FeaturesDisablingStorage::Get().IsFillingEventAvailable())
    return false;
  return PlayerHelper::Get().LvlReached(SettingsStorage::Get().GetSecondaryEventsUnlockLevel());
}

const SecondaryEventData* FindFillingEvent() {
  auto events = RunningEvents();
  return events.empty() ? nullptr : &DataOf(*events.front());
}

static int AddTokensBy(const std::function<int(const SecondaryEventData&)>& countFor) {
  int sum = 0;
  DBHelper::AllOrNothing([&] {
    for (auto* event : RunningEvents()) {
      int count = countFor(DataOf(*event));
      if (count <= 0) continue;
      AnimalUserStorage::Get().Bind(*event).AddTokens(count);
      sum += count;
    }
  });
  return sum;
}

int AddTokens(int tokenCount) {
  return AddTokensBy([=](auto&) { return tokenCount; });
}
int AddTokens(int SecondaryEventData::* tokenCount) { return AddTokensBy(std::mem_fn(tokenCount)); }

bool TryAddTokenBonus(int tokenCount, int benchLevel) {
  bool isDue = LevelHelper::Get().NeedAddBonus(BenchUpgradeBonusType::SecondaryEventToken, benchLevel);
  if (isDue) AddTokens(tokenCount);
  return isDue;
}

}  // namespace SecondaryEventController
