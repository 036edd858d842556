#include "app/Ticker.h"

#include "engine/tasks/Timers.h"

void Ticker::OnCreate() {
  Every(1, this, [] { OnTick().Raise(); });
  Every(10, this, [] { On10STick().Raise(); });
}
