#pragma once
#include <string>

#include "engine/base/Upward.h"

struct BattlePassSeasons : Upward<BattlePassSeasons> {
  virtual bool AnyBattlePassWasActive() { return false; }
  virtual bool CanAddPoints() { return false; }
  virtual bool TryGetCurrentBattlePassTokenIcon(std::string& /*iconName*/) { return false; }
  virtual int GetPointsCountForBenchUpgrade() { return 0; }
};
