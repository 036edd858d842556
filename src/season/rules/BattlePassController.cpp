#include "season/rules/BattlePassController.h"

#include "game/player/FeaturesDisablingStorage.h"

Task<> BattlePassController::GameStarted(CancellationToken) {
  validator.Process();
  if (season.Record()) data.SetAnyBattlePassWasActive(true);
  if (FeaturesDisablingStorage::Get().IsBattlePassEnabled()) time.CheckStateBattlePasses().Forget();
  return CompletedTask();
}
