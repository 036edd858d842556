#pragma once
#include "game/base/BaseUserDataStorage.h"
#include "game/restaurants/RunningLevel.h"

// The cook who comes for an advertisement.
struct StaffUserData : BaseUserData {
  static constexpr RecordNames kNames{"StaffUserData", "staffUserStorage"};
  int lastAdWatchTime = 0;
  FIELDS(id, lastAdWatchTime)
};

class StaffUserStorage : public BaseUserDataStorage<StaffUserData> {
 public:
  static StaffUserStorage& Get();

  // Whatever the id: the record of the main game or, on an event level, the event's. A new one is written
  // with its first UpdateItem.
  StaffUserData* GetDataOrCreateNew(int, bool needCreateNew) override {
    return FindOrAdd(LevelIsInEventState::IsInEvent(), needCreateNew);
  }
};
