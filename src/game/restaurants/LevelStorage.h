#pragma once
#include <string>
#include <vector>

#include "game/base/BaseDataStorage.h"
#include "game/prizes/Rewards.h"

struct QuestPoolData;

struct BenchUpgradeExtraReward {
  int level = 0;
  Rewards reward;
  FIELDS(level, reward)
};

// A restaurant. The lists of levels are levels of its benches.
struct LevelData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/Level", "levelStorage"};
  std::vector<int> x2LvlUps;     // double the bench's revenue
  std::vector<int> hardLvlUps;   // give hard currency, or event tokens
  std::vector<int> tokenLvlUps;  // give tokens of the secondary event
  std::vector<BenchUpgradeExtraReward> extraRewards;
  std::vector<int> addTableLvls;
  std::vector<int> giveawayChestsIds;
  int maxLevel = 0;
  std::string path;
  std::vector<int> upgrades;
  int cookerCount = 0;
  int waiterCount = 0;
  int prizeChestId = 0;  // 0: prizeHardCount is the prize
  int prizeChestCount = 0;
  int prizeHardCount = 0;
  std::string icon;
  std::string closedIcon;
  int name = 0;
  std::string twinOverride;
  std::string workerPrefabOverride;
  std::vector<int> levelProgressAwards;
  int workersDefaultSkinId = 0;
  std::vector<int> questPools;  // the first active one counts
  int onlySoftUpgradePercent = 0;
  int adUpgradePercent = 0;
  int desiredIncomeBoostPercent = 0;
  int incomeBoostDifferencePercents = 0;
  int levelStartComicsId = 0;
  int levelEndComicsId = 0;
  float tipsKoefOverride = 0;  // 0: as in the settings
  FIELDS(id, x2LvlUps, hardLvlUps, tokenLvlUps, extraRewards, addTableLvls, giveawayChestsIds, maxLevel, path,
         upgrades, cookerCount, waiterCount, prizeChestId, prizeChestCount, prizeHardCount, icon, closedIcon,
         name, twinOverride, workerPrefabOverride, levelProgressAwards, workersDefaultSkinId, questPools,
         onlySoftUpgradePercent, adUpgradePercent, desiredIncomeBoostPercent, incomeBoostDifferencePercents,
         levelStartComicsId, levelEndComicsId, tipsKoefOverride)

  const QuestPoolData* ActiveQuestPool() const { return GetActivePool(); }
  const QuestPoolData* GetActivePool() const;
  std::vector<const QuestPoolData*> GetAllQuestPools() const;
  RewardRef GetBenchExtraRewardByLevel(int level) const;
};

class LevelStorage : public BaseDataStorage<LevelData> {
 public:
  static LevelStorage& Get();
  void UpdateItemByRemoteConfig(const LevelData& item) override;
};
