#include "game/clothes/EquipmentGradeStorage.h"

EquipmentGradeStorage& EquipmentGradeStorage::Get() { return Run::Get<EquipmentGradeStorage>(); }

int EquipmentGradeData::GetItemLevelsXp(int level) const {
  return (level - 1) * xpForUpgrade + xpForUpgradeStep * level * (level - 1) / 2;
}

EquipmentGradeData::Progress EquipmentGradeData::GainLevels(Progress from, int staysOver) const {
  while (from.level < maxLvl && from.xp >= GetXpForNextLevel(from.level) + staysOver)
    from.xp -= GetXpForNextLevel(from.level++);
  if (from.level == maxLvl) from.xp = 0;
  return from;
}

void EquipmentGradeStorage::InitItems() {
  auto rows = JsonHelper::LoadFromFileListOfElementsFromResources<EquipmentGradeData>(path());
  std::ranges::sort(rows, {}, &EquipmentGradeData::id);
  maxGrade = int(rows.size());
  int grade = 0;
  for (auto& row : rows) {
    row.id = ++grade;
    Enter(std::move(row));
  }
  isInited = true;
}
