#pragma once
#include "game/prizes/ShopKitStorage.h"

struct LevelProgressAwardData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/LevelProgressAwardsData", "levelProgressAwardsStorage"};
  KitElementType rewardType = KitElementType::Chest;
  int count = 0;
  std::string icon;
  int rewardId = 0;
  int rewardPercent = 0;  // of the restaurant's progress
  FIELDS(id, rewardType, count, icon, rewardId, rewardPercent)
};

class LevelProgressAwardsStorage : public BaseDataStorage<LevelProgressAwardData> {
 public:
  static LevelProgressAwardsStorage& Get();
};
