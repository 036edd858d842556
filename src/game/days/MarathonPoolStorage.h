#pragma once
#include <vector>

#include "game/days/MarathonStorage.h"

// A week of the login calendar.
struct MarathonPoolData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/MarathonPoolData", "marathonPoolStorage"};
  std::vector<int> days;  // rows of MarathonStorage
  FIELDS(id, days)

  std::vector<const MarathonData*> Datas() const;  // the active ones
};

class MarathonPoolStorage : public BaseDataStorage<MarathonPoolData> {
 public:
  static MarathonPoolStorage& Get();
};
