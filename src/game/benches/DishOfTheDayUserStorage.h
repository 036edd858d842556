#pragma once
#include "game/base/BaseUserDataStorage.h"

struct DishOfTheDayUserData : BaseUserData {
  static constexpr RecordNames kNames{"DishOfTheDayUserData", "dishOfTheDayUserStorage"};
  int lastActivationTime = 0;
  int selectedDishId = 0;  // the bench that makes it
  FIELDS(id, lastActivationTime, selectedDishId)
};

class DishOfTheDayUserStorage : public BaseUserDataStorage<DishOfTheDayUserData> {
 public:
  static DishOfTheDayUserStorage& Get();

  // Whatever the id: the record of the main game or, on an event level, the event's. A new one is written
  // with its first UpdateItem.
  DishOfTheDayUserData* GetDataOrCreateNew(int, bool needCreateNew) override {
    return FindOrAdd(GetDataId(), needCreateNew);
  }
  static int GetDataId();
  DishOfTheDayUserData& GetData() { return *GetDataOrCreateNew(GetDataId(), true); }

  int GetRemainingTime();  // seconds; 0 or less: no dish is hot
  int GetCoolDownTime();   // seconds until the next dish can be chosen; 0 while one is hot
  bool IsDishHot(int benchId);
};
