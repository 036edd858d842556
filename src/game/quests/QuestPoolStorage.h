#pragma once
#include <vector>

#include "game/quests/QuestStorage.h"

// The quests of a restaurant, one after the other.
struct QuestPoolData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/QuestPoolData", "questPoolStorage"};
  std::vector<int> quests;
  int smartActivator = 0;
  FIELDS(id, quests, smartActivator)

  std::vector<const QuestData*> Quests() const;
  bool IsActive() const;
};

class QuestPoolStorage : public BaseDataStorage<QuestPoolData> {
 public:
  static QuestPoolStorage& Get();
};
