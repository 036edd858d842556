// The lesson of the tutorial that runs at this moment, for texts and features that depend on it.
#pragma once
#include "engine/base/Run.h"

struct ActiveTutorial {
  static constexpr int kNone = -1;
  static ActiveTutorial& Get() { return Run::Get<ActiveTutorial>(); }
  int ActiveTutorialId() const { return id; }

  int id = kNone;  // of its step
};
