#include "game/quests/QuestPoolStorage.h"

#include "game/conditions/FeatureActivation.h"

QuestPoolStorage& QuestPoolStorage::Get() { return Run::Get<QuestPoolStorage>(); }

std::vector<QuestData*> QuestPoolData::Quests() const {
  std::vector<QuestData*> rows;
  for (int id : quests) {
    if (auto* quest = QuestStorage::Get().GetObjectByID(id)) rows.push_back(quest);
  }
  return rows;
}

bool QuestPoolData::IsActive() const {
  return smartActivator == 0 || FeatureActivation::Get().CheckSmartActivator(smartActivator);
}
