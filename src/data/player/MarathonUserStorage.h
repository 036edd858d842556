#pragma once
#include "data/base/BaseUserDataStorage.h"

// A day of the login calendar; its id is the row's.
struct MarathonUserData : BaseUserData {
  int takeCount = 0;  // how often its reward was taken
  FIELDS(id, takeCount)
};

class MarathonUserStorage : public BaseUserDataStorage<MarathonUserData> {
 public:
  static MarathonUserStorage& Get() { return Run::Get<MarathonUserStorage>(); }

  // A new record is written with its first UpdateItem.
  MarathonUserData* GetDataOrCreateNew(int id, bool needCreateNew) override {
    return FindOrAdd(id, needCreateNew);
  }
};
