#pragma once
#include "game/base/BaseDataStorage.h"

enum class EquipmentBonusTypes {
  CookerCookingSpeedup = 1,
  WaiterCookingSpeedup,
  WorkersSpeedUp,
  RevenueUpgrade,
  PlayerSpeedup,
  BenchUpgradeSale,
  UpgradesSale,
  CookerSpeedup,
  WaiterSpeedup,
  CookingSpeedup,
  PerfectDishPlayerChance,
  PerfectDishWorkerChance,
  InstantlyCookingChance,
  BiggerTipsChance,
  AdditionalCommission,
  PlayerCookingSpeedup,
  InstantlyCookingChanceForWorkers,
};

struct EquipmentBonusData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/EquipmentBonusInfo", "equipmentBonusStorage"};
  EquipmentBonusTypes type{};
  double value = 0;
  int name = 0;
  FIELDS(id, type, value, name)

  EquipmentBonusData Clone() const { return *this; }
};

class EquipmentBonusStorage : public BaseDataStorage<EquipmentBonusData> {
 public:
  static EquipmentBonusStorage& Get();
};
