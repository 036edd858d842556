// Handlers by the clock, in seconds of game time.
#pragma once
#include "engine/base/Event.h"

// Calls the handler again and again, first when so many seconds have passed. It keeps its rhythm, and a long
// frame brings one call.
Subscription Every(double seconds, std::function<void()> handler);
inline void Every(double seconds, Subscriber* owner, std::function<void()> handler) {
  owner->Keep(Every(seconds, std::move(handler)));
}
