#include "game/shop/MoneyBoxStorage.h"

MoneyBoxStorage& MoneyBoxStorage::Get() { return Run::Get<MoneyBoxStorage>(); }
MoneyBoxStorage::MoneyBoxStorage() { minLevel.level = 1; }

const MoneyBoxData* MoneyBoxStorage::GetDataByLevel(int level) const {
  for (auto& box : items) {
    if (box.level == level) return &box;
  }
  return nullptr;
}

const MoneyBoxData& MoneyBoxStorage::GetDataByLevelOrMax(int level) const {
  if (auto* box = GetDataByLevel(level)) return *box;
  const MoneyBoxData* highest = &minLevel;
  for (auto& box : items) {
    if (box.level > highest->level) highest = &box;
  }
  return *highest;
}
