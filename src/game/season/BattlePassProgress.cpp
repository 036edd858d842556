#include "game/season/BattlePassProgress.h"

#include "engine/base/Lists.h"

using enum BattlePassTrack;

bool BattlePassProgress::Has(BattlePassTrack track) const {
  return track == Free || (track == Normal ? hasNorm : hasElite);
}
void BattlePassProgress::Buy(BattlePassTrack track) { (track == Normal ? hasNorm : hasElite) = true; }

EBattlePassRewardType& BattlePassProgress::RewardTypeOf(BattlePassTrack track) {
  return track == Free ? freeRewardType : track == Normal ? normalRewardType : eliteRewardType;
}
std::vector<int>& BattlePassProgress::ClaimedLevels(BattlePassTrack track) {
  return track == Free ? claimedFreeLevels : track == Normal ? claimedNormLevels : claimedEliteLevels;
}

bool BattlePassProgress::CanClaim(BattlePassTrack track, int level) {
  return level >= 1 && level <= currentLevel && Has(track) && !Contains(ClaimedLevels(track), level);
}

bool BattlePassProgress::HasNotClaimedRewards() {
  for (auto track : kBattlePassTracks) {
    for (int level = 1; level <= currentLevel; ++level) {
      if (CanClaim(track, level)) return true;
    }
  }
  return false;
}
