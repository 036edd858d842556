#include "data/player/QuestUserStorage.h"

#include "data/tables/QuestPoolStorage.h"

void QuestUserStorage::WipePool(int poolId) {
  auto* pool = QuestPoolStorage::Get().GetObjectByID(poolId);
  if (!pool) return;
  for (int questId : pool->quests) RemoveItem(questId);
}
