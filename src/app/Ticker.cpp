#include "app/Ticker.h"

#include "engine/tasks/Loop.h"

void Ticker::OnCreate() {
  StartRoutine(Tick(OnTick(), 1));
  StartRoutine(Tick(On10STick(), 10));
}

Routine<> Ticker::Tick(Event<>& event, double seconds) {
  for (;;) {
    co_await Seconds(seconds);
    try {
      event.Raise();
    } catch (...) {  // the others' timers go on
      ReportFailure(std::current_exception(), std::source_location::current());
    }
  }
}
