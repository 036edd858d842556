// Handlers by the clock, in seconds of game time.
#pragma once
#include <limits>

#include "engine/base/Event.h"
#include "engine/base/Time.h"

// Calls the handler again and again, first when so many seconds have passed. It keeps its rhythm, and a long
// frame brings one call.
Subscription Every(double seconds, std::function<void()> handler);
inline void Every(double seconds, Subscriber* owner, std::function<void()> handler) {
  owner->Keep(Every(seconds, std::move(handler)));
}

// A handler that hears the first of several events and then none for so many seconds:
//
//   button->clicked.Subscribe(this, Throttled(0.3, [this] { Buy(); }));
template <class Handler>
auto Throttled(double seconds, Handler handler) {
  return [=, last = -std::numeric_limits<double>::infinity()](const auto&... values) mutable {
    if (Time::Now() - last < seconds) return;
    last = Time::Now();
    handler(values...);
  };
}
