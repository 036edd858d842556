#pragma once
#include "game/prizes/ShopKitStorage.h"

// What a bench gives when it reaches a level.
struct BenchRewardData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/BenchRewardStorage", "benchRewardData"};
  int level = 0;
  ShopKitElement reward;
  FIELDS(id, level, reward)
};

class BenchRewardStorage : public BaseDataStorage<BenchRewardData> {
 public:
  static BenchRewardStorage& Get();
};

struct BenchRewardPoolData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/BenchRewardPoolStorage", "benchRewardPoolData"};
  std::vector<int> rewards;
  FIELDS(id, rewards)
};

class BenchRewardPoolStorage : public BaseDataStorage<BenchRewardPoolData> {
 public:
  static BenchRewardPoolStorage& Get();
};
