#pragma once
#include <string>

#include "engine/tasks/Task.h"
#include "modules/Facade.h"

// The seasons in which the player earns points and, level by level, gifts.
struct IBattlePassTools : Facade<IBattlePassTools> {
  virtual Task<> ShowBattlePassWindow(bool highlightSkin) = 0;  // ends when the window stands
  virtual void AddPoints(int count, const std::string& statPlacement) = 0;
  virtual bool AnyBattlePassWasActive() = 0;  // the player has seen a season
  virtual bool IsAnyBattlePassActive() = 0;
  virtual bool TryGetCurrentBattlePassTokenIcon(std::string& iconName) = 0;
  virtual void PurchaseNormalTrack() = 0;
  virtual void PurchaseEliteTrack() = 0;
  virtual int GetPointsCountForBenchUpgrade() = 0;
  virtual int GetPointsCountForUpgrade() = 0;
  virtual int GetTimeToNextBattlePass() = 0;         // its start, in seconds since 1970, or -1
  virtual int GetTimeCurrentBattlePassFinish() = 0;  // the same, of the end
  virtual int GetCurrentBattlePassId() = 0;          // 0: there is none
  virtual bool CanAddPoints() = 0;
  virtual bool IsBattlePassButtonAvailable() = 0;
};
