#include "season/rules/BattlePassScheduleStorage.h"

#include "game/base/TableTexts.h"
#include "modules/data_management/StorageInfoAttribute.h"

const DataManagement::StorageInfoAttribute<BattlePassScheduleStorage> kStorage(
    Module::BattlePass, {.Capacity = 10,
                         .TableName = "BattlePassSchedule",
                         .TableNameOverrideForTest = "BattlePassScheduleForTest"});

using Season = DataManagement::Row<BattlePassScheduleData>;

Season BattlePassScheduleStorage::Add(Season item) {
  if (item) {
    item->startDateUnixTime = Utility::UnixTimeFromText(item->startDate);
    item->endDateUnixTime = Utility::UnixTimeFromText(item->endDate);
  }
  isSorted = false;
  return JsonReadStorage::Add(item);
}

Season BattlePassScheduleStorage::Remove(Season item) {
  isSorted = false;
  return JsonReadStorage::Remove(item);
}

const std::vector<Season>& BattlePassScheduleStorage::GetAllBattlePassScheduleStartDateSort() {
  if (std::exchange(isSorted, true)) return _indexAllStartDateTimeSort;
  _indexAllStartDateTimeSort.clear();
  for (auto& [id, season] : *this) {
    bool takesPlace = !season->disabled && season->startDateUnixTime > 0 && season->endDateUnixTime > 0;
    if (takesPlace) _indexAllStartDateTimeSort.push_back(season);
  }
  std::ranges::sort(_indexAllStartDateTimeSort, {}, &BattlePassScheduleData::startDateUnixTime);
  return _indexAllStartDateTimeSort;
}
