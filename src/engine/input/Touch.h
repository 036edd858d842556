// A finger on the screen, or the mouse with its left button down.
#pragma once
#include "engine/base/Geometry.h"

struct Touch {
  enum Phase { Began, Moved, Ended, Cancelled };  // cancelled: the system took the finger away

  int finger = 0;  // the mouse and the first finger are 0
  Phase phase = Began;
  Vector2 position, start;         // in pixels of the window, from its upper left corner
  Vector2 movement;                // since the event before
  double time = 0, startTime = 0;  // in seconds of Time::RealNow
  bool isOverElements = false;     // something of the interface lies under it
};
