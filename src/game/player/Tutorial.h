#pragma once
#include "engine/base/Upward.h"

struct Tutorial : Upward<Tutorial> {
  virtual void StartTutorial() {}  // the level can be played
  virtual void TryReInit() {}      // steps that were complete are to be shown again
};
