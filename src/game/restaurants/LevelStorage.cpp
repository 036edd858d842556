#include "game/restaurants/LevelStorage.h"

#include "game/quests/QuestPoolStorage.h"

LevelStorage& LevelStorage::Get() { return Run::Get<LevelStorage>(); }

// Without them the players there would lose their restaurant, or the levels of their benches, for good.
void LevelStorage::UpdateItemByRemoteConfig(const LevelData& item) {
  auto row = item;
  if (auto* known = GetObjectByID(item.id)) {
    if (row.path.empty()) row.path = known->path;
    if (row.maxLevel <= 0) row.maxLevel = known->maxLevel;
  }
  BaseDataStorage::UpdateItemByRemoteConfig(row);
}

const QuestPoolData* LevelData::GetActivePool() const {
  for (auto* pool : GetAllQuestPools()) {
    if (pool && pool->IsActive()) return pool;
  }
  return nullptr;
}

std::vector<const QuestPoolData*> LevelData::GetAllQuestPools() const {
  std::vector<const QuestPoolData*> pools;
  for (int id : questPools) pools.push_back(QuestPoolStorage::Get().GetObjectByID(id));
  return pools;
}

RewardRef LevelData::GetBenchExtraRewardByLevel(int level) const {
  auto found = std::ranges::find(extraRewards, level, &BenchUpgradeExtraReward::level);
  return found == extraRewards.end() ? nullptr : found->reward.GetSingleReward();
}
