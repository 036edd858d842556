#pragma once
#include "modules/application_state/IApplicationStateHandler.h"
#include "season/rules/BattlePassHeterogeneousDataWrapper.h"
#include "season/rules/BattlePassTimeContext.h"
#include "season/rules/BattlePassValidator.h"

// Begins with the game.
class BattlePassController : public IApplicationStateHandler {
 public:
  BattlePassController(CurrentBattlePass& season, BattlePassValidator& validator, BattlePassTimeContext& time,
                       IBattlePassHeterogeneousData& data)
      : season(season), validator(validator), time(time), data(data) {}

  Task<> GameStarted(CancellationToken) override;
  void GameQuit() override {}

 private:
  CurrentBattlePass& season;
  BattlePassValidator& validator;
  BattlePassTimeContext& time;
  IBattlePassHeterogeneousData& data;
};
