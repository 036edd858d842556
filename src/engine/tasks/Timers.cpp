#include "engine/tasks/Timers.h"

#include <cmath>

#include "engine/tasks/Loop.h"
#include "engine/tasks/Routine.h"

static Routine<> Repeat(double seconds, std::function<void()> handler) {
  for (double next = Time::Now() + seconds;;) {
    co_await Until([&] { return Time::Now() >= next; });
    Mistakes::Contain("a timer", handler);
    next += seconds * std::floor((Time::Now() - next) / seconds + 1);  // what a long frame missed is left out
  }
}

Subscription Every(double seconds, std::function<void()> handler) {
  auto routine = std::make_shared<Routines>();
  routine->Start(Repeat(seconds, std::move(handler)));
  return Subscription([routine] { routine->StopAll(); });
}
