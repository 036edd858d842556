#pragma once
#include "modules/data_management/JsonReadStorage.h"

// A season: when which pass runs.
struct BattlePassScheduleData : DataManagement::BaseData<int> {
  int bpId = 0;
  std::string startDate, endDate;  // as in all tables: 2027-01-19 08:00:00
  bool disabled = false;
  FIELDS_AFTER(BaseData, bpId, startDate, endDate, disabled)

  int startDateUnixTime = 0, endDateUnixTime = 0;  // made of the dates
};

class BattlePassScheduleStorage : public DataManagement::JsonReadStorage<int, BattlePassScheduleData> {
  using Season = DataManagement::Row<BattlePassScheduleData>;

 public:
  using JsonReadStorage::JsonReadStorage;

  // Those that take place, in their order. The ones that are over stay: only later does the backend tell the
  // time.
  const std::vector<Season>& GetAllBattlePassScheduleStartDateSort();

  Season Add(Season item) override;
  Season Remove(Season item) override;

 private:
  std::vector<Season> _indexAllStartDateTimeSort;
  bool isSorted = false;
};
