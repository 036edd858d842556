#pragma once
#include "game/prizes/ShopKitStorage.h"

struct ThreeChestElement {
  ShopKitElement reward;
  int weight = 0;
  FIELDS(reward, weight)

  int Weight() const { return weight; }
};

// The choice between three chests that a bench can offer.
struct ThreeChestData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/ThreeChestData", "threeChestStorage"};
  std::vector<ThreeChestElement> elements;
  int chance = 0;  // percent
  FIELDS(id, elements, chance)

  void OnDeSerealized() override;  // drops what nobody could give
};

class ThreeChestStorage : public BaseDataStorage<ThreeChestData> {
 public:
  static ThreeChestStorage& Get();
};
