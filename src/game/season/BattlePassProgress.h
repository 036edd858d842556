#pragma once
#include <string>
#include <vector>

#include "engine/base/Fields.h"

// One is free, two are sold; each has a prize at every level.
enum class BattlePassTrack { Free, Normal, Elite };
inline constexpr BattlePassTrack kBattlePassTracks[] = {BattlePassTrack::Free, BattlePassTrack::Normal,
                                                        BattlePassTrack::Elite};

// How the last level of a track is rewarded; None: not decided yet.
enum class EBattlePassRewardType { None, Standard, Alternative };

// How far the player has come in a season, and what he has taken of it.
struct BattlePassProgress {
  int battlePassId = 0;
  int battlePassScheduleId = 0;
  int currentPoints = 0;  // in the current level
  int currentPointsDaily = 0;
  int currentAdDaily = 0;
  int lastAdWatchingTime = 0;
  int currentLevel = 0;
  int lastVisibleRewardedLevel = 0;  // the highest that the player has seen opening
  int lastTimeReset = 0;
  bool hasNorm = false;
  bool hasElite = false;
  bool isStatEventStartedSent = false;
  bool isStatEventNewDaySent = false;
  EBattlePassRewardType freeRewardType = EBattlePassRewardType::None;
  EBattlePassRewardType normalRewardType = EBattlePassRewardType::None;
  EBattlePassRewardType eliteRewardType = EBattlePassRewardType::None;
  std::vector<int> claimedFreeLevels, claimedNormLevels, claimedEliteLevels;
  FIELDS(battlePassId, battlePassScheduleId, currentPoints, currentPointsDaily, currentAdDaily,
         lastAdWatchingTime, currentLevel, lastVisibleRewardedLevel, lastTimeReset, hasNorm, hasElite,
         isStatEventStartedSent, isStatEventNewDaySent, freeRewardType, normalRewardType, eliteRewardType,
         claimedFreeLevels, claimedNormLevels, claimedEliteLevels)

  bool Has(BattlePassTrack track) const;
  void Buy(BattlePassTrack track);
  EBattlePassRewardType& RewardTypeOf(BattlePassTrack track);
  std::vector<int>& ClaimedLevels(BattlePassTrack track);
  bool CanClaim(BattlePassTrack track, int level);  // reached, owned, and not taken yet
  bool HasNotClaimedRewards();
};
