#pragma once
#include "modules/gameplay_components/IGlobalAppState.h"
#include "season/rules/CurrentBattlePass.h"

// Points raise the season's level. Those from playing are limited each day, others are not.
class BattlePassProgressContext {
 public:
  BattlePassProgressContext(CurrentBattlePass& season, IGlobalAppState& globalAppState)
      : season(season), globalAppState(globalAppState) {}

  int PointsLeftToday() const;  // that playing can still bring
  void AddPoints(int count, const std::string& statPlacement);
  void AddByAd();                  // the video was watched
  int CountAdsLeft() const;        // today
  int SecondsUntilNextAd() const;  // 0: it may be watched now, if one is left
  bool TryAddByHard();             // false: nothing was paid

 private:
  void AddPointsNotLimited(int count, const std::string& statPlacement);
  void CheckUpgradeLevel();

  CurrentBattlePass& season;
  IGlobalAppState& globalAppState;
};
