#pragma once
#include "engine/base/Run.h"
#include "game/base/BaseUserDataStorage.h"

// A day of the login calendar; its id is the row's.
struct MarathonUserData : BaseUserData {
  static constexpr RecordNames kNames{"MarathonUserData", "marathonUserData"};
  int takeCount = 0;  // how often its reward was taken
  FIELDS(id, takeCount)
};

class MarathonUserStorage : public BaseUserDataStorage<MarathonUserData> {
 public:
  static MarathonUserStorage& Get();

  // A new record is written with its first UpdateItem.
  MarathonUserData* GetDataOrCreateNew(int id, bool needCreateNew) override {
    return FindOrAdd(id, needCreateNew);
  }
  int GetTakeCount(int marathonId) {
    auto* record = items.Find(marathonId);
    return record ? record->takeCount : 0;
  }
};
