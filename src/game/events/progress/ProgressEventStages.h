#pragma once
#include "engine/base/Upward.h"

struct ProgressEventStages : Upward<ProgressEventStages> {
  virtual void AddProgress(double) {}  // counts only while such an event is played
};
