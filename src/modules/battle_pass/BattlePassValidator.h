#pragma once
#include "modules/battle_pass/CurrentBattlePass.h"

// Drops the records of seasons that the tables no longer have.
class BattlePassValidator {
 public:
  explicit BattlePassValidator(CurrentBattlePass& season) : season(season) {}
  void Process();

 private:
  CurrentBattlePass& season;
};
