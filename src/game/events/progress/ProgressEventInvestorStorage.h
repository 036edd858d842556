#pragma once
#include <algorithm>
#include <vector>

#include "game/base/BaseDataStorage.h"

struct ProgressEventInvestorLevelConfig {
  int level = 0;
  int rewardForUpgradeCount = 0;
  int tokenCount = 0;
  int cooldownS = 0;
  int hardPrice = 0;
  FIELDS(level, rewardForUpgradeCount, tokenCount, cooldownS, hardPrice)
};

struct ProgressEventInvestorData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/ProgressEventInvestorData", "progressEventInvestorData"};
  int changeLevelCooldownS = 0;
  int minIncomePerSecond = 0;
  std::vector<ProgressEventInvestorLevelConfig> levels;
  FIELDS(id, changeLevelCooldownS, minIncomePerSecond, levels)

  // Levels count from 1. In another version of the game the player may have come beyond the last of this.
  int LevelCount() const { return int(levels.size()); }
  const ProgressEventInvestorLevelConfig& GetLevel(int level) const {
    return levels.at(size_t(std::min(level, LevelCount()) - 1));
  }
  bool IsMaxLevel(int level) const { return level >= LevelCount(); }
};

class ProgressEventInvestorStorage : public BaseDataStorage<ProgressEventInvestorData> {
 public:
  static ProgressEventInvestorStorage& Get();

  const ProgressEventInvestorData& GetById(int id) const { return ExistingRow(id); }
  const ProgressEventInvestorLevelConfig& GetByLevel(int id, int level) const {
    return GetById(id).GetLevel(level);
  }
};
