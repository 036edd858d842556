#include "game/restaurants/LevelStorage.h"

#include "game/quests/QuestPoolStorage.h"

LevelStorage& LevelStorage::Get() { return Run::Get<LevelStorage>(); }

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
