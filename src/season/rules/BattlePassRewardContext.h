#pragma once
#include "season/rules/CurrentBattlePass.h"

// The prizes of the levels that the player has reached.
class BattlePassRewardContext {
 public:
  explicit BattlePassRewardContext(CurrentBattlePass& season) : season(season) {}

  // Decides, once a season, whether the player can get the last level's own prizes.
  void CalculateRewardType();
  // False: that prize is not his to take, or he has it already.
  bool Reward(BattlePassTrack track, int level);
  std::vector<RewardRef> GetNotClaimedRewards() const;
  std::vector<RewardRef> RewardNotClaimed();

 private:
  CurrentBattlePass& season;
};
