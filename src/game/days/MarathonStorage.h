#pragma once
#include <vector>

#include "game/prizes/ShopKitStorage.h"

// A day of the login calendar. Several rows may stand for one day: the first active one counts.
struct MarathonData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/MarathonData", "marathonStorage"};
  int dayNom = 0;
  int activatorId = 0;
  bool dontUseX2 = false;
  std::vector<ShopKitElement> rewards;
  std::vector<ShopKitElement> alternativeOneTimeRewards;  // given the first times in place of the others
  FIELDS(id, dayNom, activatorId, dontUseX2, rewards, alternativeOneTimeRewards)

  bool IsActive() const;
  const std::vector<ShopKitElement>& Rewards() const;  // those that count now
};

class MarathonStorage : public BaseDataStorage<MarathonData> {
 public:
  static MarathonStorage& Get();

  const MarathonData* GetObjectByDayNom(int dayNom) const;
};
