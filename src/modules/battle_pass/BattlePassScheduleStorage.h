#pragma once
#include "modules/data_management/JsonReadStorage.h"

// A season: when which pass runs.
struct BattlePassScheduleData : DataManagement::BaseData<int> {
  int bpId = 0;
  std::string startDate, endDate;  // as in all tables: 2027-01-19 08:00:00
  bool disabled = false;
  FIELDS_AFTER(BaseData, bpId, startDate, endDate, disabled)
};

class BattlePassScheduleStorage : public DataManagement::JsonReadStorage<int, BattlePassScheduleData> {
 public:
  using JsonReadStorage::JsonReadStorage;
};
