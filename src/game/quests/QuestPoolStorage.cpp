#include "game/quests/QuestPoolStorage.h"

#include "game/conditions/SmartActivatorHelper.h"

QuestPoolStorage& QuestPoolStorage::Get() { return Run::Get<QuestPoolStorage>(); }

std::vector<const QuestData*> QuestPoolData::Quests() const {
  std::vector<const QuestData*> rows;
  for (int id : quests) {
    if (auto* quest = QuestStorage::Get().GetObjectByID(id)) rows.push_back(quest);
  }
  return rows;
}

bool QuestPoolData::IsActive() const {
  return smartActivator == 0 || SmartActivatorHelper::Get().CheckSmartActivator(smartActivator);
}
