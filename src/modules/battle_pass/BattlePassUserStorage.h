#pragma once
#include "modules/data_management/JsonReadWriteSqliteStorage.h"

// How the last level of a track is rewarded; None: not decided yet.
enum class EBattlePassRewardType { None, Standard, Alternative };

// The player's progress in a running season.
struct BattlePassUserData : DataManagement::BaseUserData<int> {
  int battlePassId = 0;
  int battlePassScheduleId = 0;
  int currentPoints = 0;  // in the current level
  int currentPointsDaily = 0;
  int currentAdDaily = 0;
  int lastAdWatchingTime = 0;
  int currentLevel = 0;
  int lastVisibleRewardedLevel = 0;
  int lastTimeReset = 0;
  bool hasNorm = false;
  bool hasElite = false;
  bool isStatEventStartedSent = false;
  bool isStatEventNewDaySent = false;
  EBattlePassRewardType freeRewardType = EBattlePassRewardType::None;
  EBattlePassRewardType normalRewardType = EBattlePassRewardType::None;
  EBattlePassRewardType eliteRewardType = EBattlePassRewardType::None;
  std::vector<int> claimedFreeLevels, claimedNormLevels, claimedEliteLevels;
  FIELDS_AFTER(BaseUserData, battlePassId, battlePassScheduleId, currentPoints, currentPointsDaily,
               currentAdDaily, lastAdWatchingTime, currentLevel, lastVisibleRewardedLevel, lastTimeReset,
               hasNorm, hasElite, isStatEventStartedSent, isStatEventNewDaySent, freeRewardType,
               normalRewardType, eliteRewardType, claimedFreeLevels, claimedNormLevels, claimedEliteLevels)
};

class BattlePassUserStorage : public DataManagement::JsonReadWriteSqliteStorage<BattlePassUserData> {
 public:
  using JsonReadWriteSqliteStorage::JsonReadWriteSqliteStorage;
};
