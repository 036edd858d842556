#include "season/rules/CurrentBattlePass.h"

DataManagement::Row<BattlePassUserData> CurrentBattlePass::Record() const {
  return records ? records->GetCurrentBattlePassOrDefault() : nullptr;
}
DataManagement::Row<BattlePassData> CurrentBattlePass::Config() const {
  auto record = Record();
  return record ? Passes().GetByKey(record->battlePassId) : nullptr;
}

RewardRef CurrentBattlePass::GetReward(BattlePassTrack track, int level) const {
  return Config()->GetReward(track, level, Record()->RewardTypeOf(track));
}
