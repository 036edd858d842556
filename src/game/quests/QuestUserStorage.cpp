#include "game/quests/QuestUserStorage.h"

#include "game/quests/QuestPoolStorage.h"

QuestUserStorage& QuestUserStorage::Get() { return Run::Get<QuestUserStorage>(); }

void QuestUserStorage::WipePool(int poolId) {
  auto* pool = QuestPoolStorage::Get().GetObjectByID(poolId);
  if (!pool) return;
  for (int questId : pool->quests) RemoveItem(questId);
}
