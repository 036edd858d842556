#pragma once
#include "season/rules/CurrentBattlePass.h"

// Drops the records of seasons that the tables no longer have.
class BattlePassValidator {
 public:
  explicit BattlePassValidator(CurrentBattlePass& season) : season(season) {}
  void Process();

 private:
  CurrentBattlePass& season;
};
