#pragma once
#include <string>

#include "engine/base/Upward.h"
#include "engine/tasks/Task.h"

// The seasons in which the player earns points and, level by level, prizes. Between them, and as long as
// nobody is there to answer, there is none.
struct IBattlePassTools : Upward<IBattlePassTools> {
  virtual Task<> ShowBattlePassWindow(bool /*highlightSkin*/) {
    return CompletedTask();
  }  // ends when it stands
  virtual void AddPoints(int /*count*/, const std::string& /*statPlacement*/) {}
  virtual bool AnyBattlePassWasActive() { return false; }  // the player has seen a season
  virtual bool IsAnyBattlePassActive() { return false; }
  virtual bool TryGetCurrentBattlePassTokenIcon(std::string& iconName) {
    iconName.clear();
    return false;
  }
  virtual bool CanPurchaseTracks() { return false; }  // else what is paid for waits for the next season
  virtual void PurchaseNormalTrack() {}
  virtual void PurchaseEliteTrack() {}
  // What they bring now: less when the day's limit is near.
  virtual int GetPointsCountForBenchUpgrade() { return 0; }
  virtual int GetPointsCountForUpgrade() { return 0; }
  virtual int GetTimeToNextBattlePass() { return -1; }         // its start, in seconds since 1970, or -1
  virtual int GetTimeCurrentBattlePassFinish() { return -1; }  // the same, of the end
  virtual int GetCurrentBattlePassId() { return 0; }           // 0: there is none
  virtual bool CanAddPoints() { return false; }
  virtual bool HasNotClaimedRewards() { return false; }  // prizes wait
  virtual bool IsBattlePassButtonAvailable() { return false; }
};
