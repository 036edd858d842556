#include "app/Ticker.h"

#include "engine/tasks/Loop.h"

void Ticker::OnCreate() {
  StartRoutine(Tick(OnTick(), 1));
  StartRoutine(Tick(On10STick(), 10));
}

Routine<> Ticker::Tick(Event<>& event, double seconds) {
  for (;;) {
    co_await Seconds(seconds);
    event.Raise();
  }
}
