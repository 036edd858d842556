#include "season/rules/BattlePassStorage.h"

#include "engine/objects/Scene.h"
#include "modules/data_management/StorageInfoAttribute.h"
#include "season/rules/CurrentBattlePass.h"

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

// A pass without levels would take from the player what he has there. But one that only newer versions of the
// game know in full is none here, and no mistake.
std::vector<DataManagement::Row<BattlePassData>> BattlePassStorage::Read(const Json& rows) const {
  auto passes = JsonReadStorage::Read(rows);
  std::erase_if(passes, [this](auto& pass) {
    if (!pass || !pass->levels.empty()) return false;
    auto played = Scene::Get().Services().Get<CurrentBattlePass>().Record();
    bool isKnown = GetByKey(pass->Id()) || (played && played->battlePassId == pass->Id());
    if (isKnown) throw std::invalid_argument("a season pass without levels");
    return true;
  });
  return passes;
}
