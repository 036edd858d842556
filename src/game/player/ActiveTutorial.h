// The lesson of the tutorial that runs at this moment, for texts and features that depend on it.
#pragma once
#include "engine/base/Run.h"
#include "game/player/Lesson.h"

struct ActiveTutorial {
  static constexpr Lesson kNone{-1};
  static ActiveTutorial& Get() { return Run::Get<ActiveTutorial>(); }
  Lesson id = kNone;
};
