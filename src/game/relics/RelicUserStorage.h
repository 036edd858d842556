#pragma once
#include "game/base/BaseUserDataStorage.h"

struct RelicUserData : BaseUserData {
  static constexpr RecordNames kNames{"RelicUserData", "relicUserStorage"};
  int Lvl = 0;  // 0: not owned
  FIELDS(id, Lvl)
};

class RelicUserStorage : public BaseUserDataStorage<RelicUserData> {
 public:
  static RelicUserStorage& Get();

  RelicUserData* GetDataOrCreateNew(int id, bool needCreateNew) override {
    return FindOrAddAndSave(id, needCreateNew);
  }
};
