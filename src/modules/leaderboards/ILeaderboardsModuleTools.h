#pragma once
#include "engine/tasks/Task.h"
#include "modules/Facade.h"

struct ILeaderboardsModuleTools : Facade<ILeaderboardsModuleTools> {
  virtual Task<> Initialize() = 0;
};
