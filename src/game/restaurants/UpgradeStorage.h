#pragma once
#include <map>
#include <string>

#include "game/base/BaseDataStorage.h"

enum class UpgradeType {
  AddTable,
  AddCook,
  AddWaiter,
  PrepareTimeReduction,
  BenchRevenuePower,
  CookAcceleration,
  WaiterAcceleration,
  CookPreparingAcceleration,
  WaiterPreparingAcceleration,
  RevenuePower,
};

// Something that improves a whole restaurant, bought for its own money.
struct UpgradeData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/Upgrades", "upgradeStorage"};
  int title = 0;
  int description = 0;
  std::string icon;
  UpgradeType upgradeType = UpgradeType::AddTable;
  int index = 0;  // of the bench, table or worker it acts on
  double price = 0;
  std::string price_str;  // counts while price is 0: "1.5 c"
  double value = 0;
  bool needBox = false;
  int spawnerIndex = 0;
  FIELDS(id, title, description, icon, upgradeType, index, price, price_str, value, needBox, spawnerIndex)

  void OnDeSerealized() override;
  UpgradeData Clone() const;  // without id and spawner
};

class UpgradeStorage : public BaseDataStorage<UpgradeData> {
 public:
  static UpgradeStorage& Get();

  static const std::map<UpgradeType, std::string> UpgradeIcons;
};
