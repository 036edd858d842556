#pragma once
#include "game/base/BaseUserDataStorage.h"

struct QuestUserData : BaseUserData {
  static constexpr RecordNames kNames{"QuestUserData", "questuserStorage"};
  double value = 0;  // towards the quest's goal
  bool rewardReceived = false;
  double additionalData = 0;  // what the quest wants to remember, such as the reward fixed at its end
  FIELDS(id, value, rewardReceived, additionalData)
};

class QuestUserStorage : public BaseUserDataStorage<QuestUserData> {
 public:
  static QuestUserStorage& Get();

  QuestUserData* GetDataOrCreateNew(int id, bool needCreateNew) override {
    return FindOrAddOnceLoaded(id, needCreateNew);
  }
  void WipePool(int poolId);
};
