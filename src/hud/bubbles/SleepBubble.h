// Over staff who have nothing to do and rest.
#pragma once
#include "hud/bubbles/BaseBubble.h"

class Worker;

class SleepBubble : public BaseBubble {
 public:
  static void Show(Worker& worker);  // until somebody wakes him
};
