#pragma once
#include <vector>

#include "game/base/BaseDataStorage.h"

// Conditions together: all of them must hold, or any of them. Rows of other tables name an activator by its
// id; 0 stands for "always".
struct SmartActivatorData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/SmartActivatorData", "smartActivatorStorage"};
  bool useOrLogic = false;
  std::vector<int> needIds;
  std::vector<int> smartActivatorIds;
  FIELDS(id, useOrLogic, needIds, smartActivatorIds)
};

class SmartActivatorStorage : public BaseDataStorage<SmartActivatorData> {
 public:
  static SmartActivatorStorage& Get();
  using BaseDataStorage::ExistingRow;  // throws std::out_of_range
};
