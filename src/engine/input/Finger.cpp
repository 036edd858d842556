#include "engine/input/Finger.h"

#include "engine/tasks/Loop.h"

Task<> Finger::Drag(Vector2 from, Vector2 to, double seconds) {
  Finger finger = *this;  // this one may go before the drag is over
  finger.Press(from);
  double start = Time::RealNow();
  for (double part = 0; part < 1;) {
    co_await NextFrame();
    part = std::min(1., (Time::RealNow() - start) / seconds);
    finger.MoveTo(Mix(from, to, float(part)));
  }
  finger.Lift();
}
