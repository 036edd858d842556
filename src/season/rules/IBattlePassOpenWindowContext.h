#pragma once
#include <vector>

#include "engine/tasks/Task.h"
#include "game/prizes/Rewards.h"

// What the end of a season needs of the windows, which stand above this module.
struct IBattlePassOpenWindowContext {
  virtual ~IBattlePassOpenWindowContext() = default;
  virtual bool IsSeasonExplained() = 0;  // else the player doesn't know of it, and gets nothing
  // These end when the player has closed the window. The first one opens only where it has something to
  // offer.
  virtual Task<> TryShowBattlePassLastChanceWindowAndWaitClosing() = 0;
  virtual Task<> TryShowBattlePassRewardWindowAndWaitClosing(std::vector<RewardRef> rewards) = 0;
};
