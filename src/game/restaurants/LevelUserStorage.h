#pragma once
#include "game/base/BaseUserDataStorage.h"
#include "game/base/Currency.h"

// The soft money earned and held on one level.
struct LevelUserData : BaseUserData {
  static constexpr RecordNames kNames{"LevelUserData", "levelUserStorage"};
  Currency myCurrency;
  FIELDS(id, myCurrency)
};

class LevelUserStorage : public BaseUserDataStorage<LevelUserData> {
 public:
  static LevelUserStorage& Get();

  // A new record is written with its first UpdateItem.
  LevelUserData* GetDataOrCreateNew(int id, bool needCreateNew) override {
    return FindOrAdd(id, needCreateNew);
  }
};
