#pragma once
#include "season/rules/CurrentBattlePass.h"

// The tracks that are sold in the shop, once a season.
class BattlePassPurchaseContext {
 public:
  explicit BattlePassPurchaseContext(CurrentBattlePass& season) : season(season) {}

  void Purchase(BattlePassTrack track);                              // it is paid
  static void ResetBattlePassPurchases(const BattlePassData& pass);  // they are on sale again

 private:
  CurrentBattlePass& season;
};
