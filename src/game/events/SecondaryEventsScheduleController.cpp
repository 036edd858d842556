#include "game/events/SecondaryEventsScheduleController.h"

#include "engine/tasks/Loop.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/events/SecondaryEventStorage.h"
#include "game/money/PlayerHelper.h"

static int ClaimEnd(const SecondaryEventScheduleData& event) {
  return event.EndTime() + event.timeToClaimRewards;
}

SecondaryEventsScheduleController::SecondaryEventsScheduleController() {
  Utility::OnTimeDiffServerSet().Subscribe(this, [this] {
    if (!isInited) Init();
  });
}

void SecondaryEventsScheduleController::SubscribeToBoth(Subscriber* owner,
                                                        const std::function<void()>& handler) {
  OnEventStarted.Subscribe(owner, handler);
  OnEventEnded.Subscribe(owner, handler);
}

void SecondaryEventsScheduleController::Init() {
  if (!Utility::IsSetTimeDiffServer()) return;
  isInited = true;
  active.clear();
  remaining.clear();
  future.clear();
  int now = Utility::GetUnixTime();
  for (auto& event : SecondaryEventsScheduleStorage::Get().All()) {
    if (now >= ClaimEnd(event)) continue;
    bool isRunning = event.StartTime() <= now && now < event.EndTime();
    (isRunning ? active : future).push_back(&event);
  }
  Check();
  following.StopAll();
  following.Start(Follow());
}

Routine<> SecondaryEventsScheduleController::Follow() {
  while (true) {
    co_await Seconds(1);
    if (Utility::IsSetTimeDiffServer()) Check();
  }
}

void SecondaryEventsScheduleController::Check() {
  int now = Utility::GetUnixTime();
  auto hasEnded = [&](auto* event) { return event->EndTime() < now; };
  for (auto ended = std::ranges::find_if(active, hasEnded); ended != active.end();
       ended = std::ranges::find_if(active, hasEnded)) {
    remaining.push_back(*ended);
    active.erase(ended);
    OnEventEnded.Raise();
  }
  std::erase_if(remaining, [&](auto* event) { return ClaimEnd(*event) < now; });
  while (!future.empty() && future.front()->StartTime() <= now) {
    active.push_back(future.front());
    future.erase(future.begin());
    OnEventStarted.Raise();
  }
}

SecondaryEventsScheduleController::Events SecondaryEventsScheduleController::GetActiveEvents(
    SecondaryEventType eventType, bool includeRemainingEvents) const {
  Events events;
  if (active.empty() && remaining.empty()) return events;
  if (!PlayerHelper::Get().LvlReached(SettingsStorage::Get().GetSecondaryEventsUnlockLevel())) return events;
  auto isOfType = [&](auto* event) { return event->eventType == eventType; };
  std::ranges::copy_if(active, std::back_inserter(events), isOfType);
  if (includeRemainingEvents) std::ranges::copy_if(remaining, std::back_inserter(events), isOfType);
  return events;
}
