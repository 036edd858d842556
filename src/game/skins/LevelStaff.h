#pragma once
#include "engine/base/Upward.h"

struct LevelStaff : Upward<LevelStaff> {
  virtual void ApplySkins() {}  // dresses every worker of the level anew
};
