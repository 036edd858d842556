#pragma once
#include "game/base/BaseUserDataStorage.h"

struct ThreeDaysRewardUserData : BaseUserData {
  static constexpr RecordNames kNames{"ThreeDaysRewardUserData", "threeDaysRewardUserData"};
  int lastTakeTime = 0;
  int nextTakeTime = 0;
  int takeCountToday = 0;
  bool notifIsActive = true;  // the player wants to be reminded
  FIELDS(id, lastTakeTime, nextTakeTime, takeCountToday, notifIsActive)
};

class ThreeDaysRewardUserDataStorage : public BaseUserDataStorage<ThreeDaysRewardUserData> {
 public:
  static ThreeDaysRewardUserDataStorage& Get();

  ThreeDaysRewardUserData* GetDataOrCreateNew(int id, bool needCreateNew) override {
    return FindOrAddAndSave(id, needCreateNew);
  }
};
