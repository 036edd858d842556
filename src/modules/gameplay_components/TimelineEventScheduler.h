#pragma once
#include <deque>

#include "engine/tasks/Routine.h"
#include "modules/application_state/IApplicationStateHandler.h"
#include "modules/gameplay_components/IGlobalAppState.h"
#include "modules/gameplay_components/ITimelineEventScheduler.h"

// Works from the start of the game to its end: every second in which the backend's time is known it hands out
// one event whose time has come.
class TimelineEventScheduler : public ITimelineEventScheduler, public IApplicationStateHandler {
 public:
  explicit TimelineEventScheduler(IGlobalAppState& globalAppState) : globalAppState(globalAppState) {}

  TimelineEventSchedulerWrapper GetSoon() const override;
  void ForEach(const std::function<bool(const TimelineEventSchedulerWrapper&)>& callback) const override;
  void Add(int diffTime, std::shared_ptr<const ITimelineEventInfo> payload,
           ITimelineEventSchedulerHandler& consumer) override;
  void TryRemove(const ITimelineEventInfo& payload) override;

  Task<> GameStarted(CancellationToken cancellationToken) override;
  void GameQuit() override;

 private:
  Routine<> Tick(CancellationToken cancellationToken);
  void HandOutNext();

  IGlobalAppState& globalAppState;
  std::deque<TimelineEventSchedulerWrapper> timeEvents;  // the next one first
  Routines routines;
};
