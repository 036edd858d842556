#include "season/rules/BattlePassStorage.h"

#include "modules/data_management/StorageInfoAttribute.h"

const DataManagement::StorageInfoAttribute<BattlePassStorage> kStorage(
    Module::BattlePass,
    {.Capacity = 10, .TableName = "BattlePass", .TableNameOverrideForTest = "BattlePassForTest"});

RewardRef BattlePassData::GetReward(BattlePassTrack track, int level,
                                    EBattlePassRewardType rewardType) const {
  if (level == LastLevel() && rewardType != EBattlePassRewardType::Standard)
    return alternativeRewards.GetSingleReward();
  auto& row = Level(level);
  switch (track) {
    case BattlePassTrack::Free:
      return row.freeRewards.GetSingleReward();
    case BattlePassTrack::Normal:
      return row.normRewards.GetSingleReward();
    case BattlePassTrack::Elite:
      return row.eliteRewards.GetSingleReward();
  }
  return nullptr;
}
