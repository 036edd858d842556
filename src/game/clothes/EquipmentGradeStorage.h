#pragma once
#include "game/base/BaseDataStorage.h"

struct EquipmentGradeData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/EquipmentGradeInfo", "equipmentGradeStorage"};
  int name = 0;
  int maxLvl = 0;
  int colorNumber = 0;
  int colorNumber2 = 0;
  int baseRevenueUpgrade = 0;  // percent
  int additionalRevenueUpgrade = 0;
  double baseUpgradePrice = 0;
  double additionalUpgradePrice = 0;
  double fastUpgradeToNextGradePrice = 0;
  int xpForUpgrade = 0;
  int xpForUpgradeStep = 0;
  FIELDS(id, name, maxLvl, colorNumber, colorNumber2, baseRevenueUpgrade, additionalRevenueUpgrade,
         baseUpgradePrice, additionalUpgradePrice, fastUpgradeToNextGradePrice, xpForUpgrade,
         xpForUpgradeStep)

  int GetRevenue(int level) const { return baseRevenueUpgrade + additionalRevenueUpgrade * (level - 1); }
  int GetXpForNextLevel(int level) const { return xpForUpgrade + level * xpForUpgradeStep; }
  int GetItemLevelsXp(int level) const;  // all it took from level 1 up to that one

  struct Progress {
    int level = 1, xp = 0;
  };
  // Turns experience into levels as long as so much of it stays over. The top level keeps none.
  Progress GainLevels(Progress from, int staysOver) const;
};

// Grades are numbered from 1 without gaps, whatever their ids in the document.
class EquipmentGradeStorage : public BaseDataStorage<EquipmentGradeData> {
 public:
  static EquipmentGradeStorage& Get();

  void InitItems() override;
  int GetMaxGrade() const { return maxGrade; }

 private:
  int maxGrade = 0;
};
