// Plans things for a later time of the backend's clock. Nothing of it outlives the run.
#pragma once
#include <functional>
#include <memory>
#include <typeinfo>

#include "engine/objects/Ref.h"

enum class TimelineEventType { BattlePass, BattlePassNewDay };

// What the consumer gets back when the time has come.
struct ITimelineEventInfo {
  virtual ~ITimelineEventInfo() = default;
  virtual TimelineEventType EventType() const = 0;
  // Kinds with fields of their own compare them too.
  virtual bool Equals(const ITimelineEventInfo& other) const { return typeid(*this) == typeid(other); }
};

struct ITimelineEventSchedulerHandler : Object {
  virtual void OnTimeReached(double time, const ITimelineEventInfo& payload) = 0;
};

// A planned event.
struct TimelineEventSchedulerWrapper {
  int time = 0;
  std::shared_ptr<const ITimelineEventInfo> payload;
  Ref<ITimelineEventSchedulerHandler> consumer;  // if it is gone by then, nobody hears of the event
};

struct ITimelineEventScheduler {
  virtual ~ITimelineEventScheduler() = default;
  // The next event; a blank one, without payload, if nothing is planned.
  virtual TimelineEventSchedulerWrapper GetSoon() const = 0;
  // In the order of their times, until the callback returns true. It gets one blank event if nothing is
  // planned.
  virtual void ForEach(const std::function<bool(const TimelineEventSchedulerWrapper&)>& callback) const = 0;
  virtual void Add(int diffTime, std::shared_ptr<const ITimelineEventInfo> payload,
                   ITimelineEventSchedulerHandler& consumer) = 0;  // in so many seconds
  virtual void TryRemove(const ITimelineEventInfo& payload) = 0;   // the first one with an equal payload
};
