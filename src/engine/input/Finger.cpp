#include "engine/input/Finger.h"

#include "engine/tasks/Loop.h"

Task<> Finger::Drag(Vector2 from, Vector2 to, double seconds) {
  Finger finger = *this;  // this one may go before the drag is over
  finger.Press(from);
  double start = Time::RealNow();
  for (double part = 0; part < 1;) {
    co_await NextFrame();
    part = (Time::RealNow() - start) / seconds;
    if (part > 1 - 1e-6) part = 1;  // a sum of frames may miss it by a hair
    finger.MoveTo(Mix(from, to, float(part)));
  }
  finger.Lift();
}
