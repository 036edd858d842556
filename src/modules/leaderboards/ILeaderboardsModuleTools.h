#pragma once
#include "engine/tasks/Task.h"

struct ILeaderboardsModuleTools {
  virtual ~ILeaderboardsModuleTools() = default;
  virtual Task<> Initialize() = 0;
};
