// The calendar of the seasonal events, which run beside the main game. One that has ended stays open for a
// while, so that the player can take his prizes.
#pragma once
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Run.h"
#include "engine/tasks/Routine.h"

struct SecondaryEventScheduleData;
enum class SecondaryEventType;

class SecondaryEventsScheduleController : Subscriber {
 public:
  using Events = std::vector<const SecondaryEventScheduleData*>;
  static SecondaryEventsScheduleController& Get() { return Run::Get<SecondaryEventsScheduleController>(); }
  SecondaryEventsScheduleController();

  Event<> OnEventStarted, OnEventEnded;  // once for each
  // For whoever shows what an event adds: it comes and goes with it.
  void SubscribeToBoth(Subscriber* owner, const std::function<void()>& handler);

  void Init();  // the calendar was read or changed

  const Events& ActiveEvents() const { return active; }
  const Events& RemainingEvents() const { return remaining; }
  const Events& FutureEvents() const {
    return future;
  }  // as the calendar has them: one waits for those before it

  // None until the player has come far enough. With those that remain, they come last.
  Events GetActiveEvents(SecondaryEventType eventType, bool includeRemainingEvents) const;

 private:
  Routine<> Follow();
  void Check();

  Events active, remaining, future;
  bool isInited = false;
  Routines following;
};
