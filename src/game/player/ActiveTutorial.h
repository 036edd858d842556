#pragma once
#include "engine/base/Upward.h"

struct ActiveTutorial : Upward<ActiveTutorial> {
  virtual int ActiveTutorialId() { return -1; }  // of the running step
};
