#include "game/days/MarathonPoolStorage.h"

MarathonPoolStorage& MarathonPoolStorage::Get() { return Run::Get<MarathonPoolStorage>(); }

std::vector<const MarathonData*> MarathonPoolData::Datas() const {
  std::vector<const MarathonData*> rows;
  for (int id : days) {
    auto* day = MarathonStorage::Get().GetObjectByID(id);
    if (day && day->IsActive()) rows.push_back(day);
  }
  return rows;
}
