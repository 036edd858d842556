#pragma once
#include "game/base/BaseUserDataStorage.h"

struct BenchUserData : BaseUserData {
  static constexpr RecordNames kNames{"BenchData", "benchUserStorage"};
  int Level = 0;  // 0: not installed
  double BenchUpgradeCost = 0;
  double Revenue = 0;
  int CoolDownEndTime = 0;  // when the upgrade for an advertisement is offered again
  int CountWatched = 0;     // such upgrades used today
  bool CanShowAdButton = false;
  FIELDS(id, Level, BenchUpgradeCost, Revenue, CoolDownEndTime, CountWatched, CanShowAdButton)
};

class BenchUserStorage : public BaseUserDataStorage<BenchUserData> {
 public:
  static BenchUserStorage& Get();

  // A new record is written with its first UpdateItem.
  BenchUserData* GetDataOrCreateNew(int id, bool needCreateNew) override {
    return FindOrAdd(id, needCreateNew);
  }
};
