#include "modules/gameplay_components/TimelineEventScheduler.h"

#include <algorithm>

#include "engine/tasks/Loop.h"
#include "game/base/ServerTime.h"

TimelineEventSchedulerWrapper TimelineEventScheduler::GetSoon() const {
  return timeEvents.empty() ? TimelineEventSchedulerWrapper() : timeEvents.front();
}

void TimelineEventScheduler::ForEach(
    const std::function<bool(const TimelineEventSchedulerWrapper&)>& callback) const {
  if (timeEvents.empty()) {
    callback({});
  } else {
    (void)std::ranges::any_of(timeEvents, callback);
  }
}

void TimelineEventScheduler::Add(int diffTime, std::shared_ptr<const ITimelineEventInfo> payload,
                                 ITimelineEventSchedulerHandler& consumer) {
  int time = globalAppState.Time() + diffTime;
  auto place = std::ranges::lower_bound(timeEvents, time, {}, &TimelineEventSchedulerWrapper::time);
  // Of several events at the same time the first one stays the first, and the others follow it, the latest
  // before the earlier ones.
  if (place != timeEvents.end() && place->time == time) ++place;
  timeEvents.insert(place, {time, std::move(payload), &consumer});
}

void TimelineEventScheduler::TryRemove(const ITimelineEventInfo& payload) {
  auto found = std::ranges::find_if(timeEvents, [&](auto& event) { return event.payload->Equals(payload); });
  if (found != timeEvents.end()) timeEvents.erase(found);
}

Task<> TimelineEventScheduler::GameStarted(CancellationToken cancellationToken) {
  routines.Start(Tick(std::move(cancellationToken)));
  return CompletedTask();
}

void TimelineEventScheduler::GameQuit() {
  routines.StopAll();
  timeEvents.clear();
}

Routine<> TimelineEventScheduler::Tick(CancellationToken cancellationToken) {
  for (;;) {
    co_await RealSeconds(1, cancellationToken);
    HandOutNext();
  }
}

void TimelineEventScheduler::HandOutNext() {
  if (globalAppState.IsPause().Get() || !Utility::IsSetTimeDiffServer() || timeEvents.empty()) return;
  if (globalAppState.Time() < timeEvents.front().time) return;
  auto event = std::move(timeEvents.front());
  timeEvents.pop_front();
  if (!event.consumer) return;
  try {
    event.consumer->OnTimeReached(event.time, *event.payload);
  } catch (...) {  // the others' events go on
    ReportFailure(std::current_exception(), std::source_location::current());
  }
}
