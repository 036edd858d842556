#pragma once
#include "game/prizes/Rewards.h"
#include "game/season/BattlePassProgress.h"
#include "modules/data_management/JsonReadStorage.h"

struct BattlePassLevelData {
  int level = 0;
  int expCountToNextLevel = 0;
  Rewards freeRewards, normRewards, eliteRewards;
  FIELDS(level, expCountToNextLevel, freeRewards, normRewards, eliteRewards)
};

struct BattlePassData : DataManagement::BaseData<int> {
  std::vector<BattlePassLevelData> levels;
  int dailyBpLimit = 0;  // points a day from playing
  int normInappId = 0;   // shop slots of the two paid tracks
  int eliteInappId = 0;
  int bpBuy = 0;  // points for bpPrice gems
  int bpPrice = 0;
  int bpCountAd = 0;  // points for a video
  int bpLimitAd = 0;  // videos a day
  int levelLastChance = 0;
  std::string tokenName;  // the picture of its points
  int normPremiumWindowParameterId = 0;
  int elitePremiumWindowParameterId = 0;
  int pointsForBenchUpgrade = 0;
  int pointsForUpgrade = 0;
  Rewards alternativeRewards;  // where the player can't receive the last level's own
  FIELDS_AFTER(BaseData, levels, dailyBpLimit, normInappId, eliteInappId, bpBuy, bpPrice, bpCountAd,
               bpLimitAd, levelLastChance, tokenName, normPremiumWindowParameterId,
               elitePremiumWindowParameterId, pointsForBenchUpgrade, pointsForUpgrade, alternativeRewards)

  int LastLevel() const { return int(levels.size()); }
  const BattlePassLevelData& Level(int level) const { return levels.at(size_t(level - 1)); }
  int SlotOf(BattlePassTrack track) const {
    return track == BattlePassTrack::Normal ? normInappId : eliteInappId;
  }
  // The prize at that level. The last one's own may have to be replaced.
  RewardRef GetReward(BattlePassTrack track, int level, EBattlePassRewardType rewardType) const;
};

class BattlePassStorage : public DataManagement::JsonReadStorage<int, BattlePassData> {
 public:
  using JsonReadStorage::JsonReadStorage;

 private:
  std::vector<DataManagement::Row<BattlePassData>> Read(const Json& rows) const override;
};
