#pragma once
#include "game/base/BaseUserDataStorage.h"

struct UpgradeUserData : BaseUserData {
  static constexpr RecordNames kNames{"UpgradeUserData", "upgradeUserStorage"};
  bool opened = false;  // bought
  FIELDS(id, opened)
};

class UpgradeUserStorage : public BaseUserDataStorage<UpgradeUserData> {
 public:
  static UpgradeUserStorage& Get();

  // A new record is written with its first UpdateItem.
  UpgradeUserData* GetDataOrCreateNew(int id, bool needCreateNew) override {
    return FindOrAdd(id, needCreateNew);
  }
  bool IsAnyUpgradeBought() const {
    return std::ranges::any_of(items, [](auto& upgrade) { return upgrade.opened; });
  }
};
