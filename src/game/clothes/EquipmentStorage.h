#pragma once
#include <string>
#include <vector>

#include "game/base/BaseDataStorage.h"

// A garment.
struct EquipmentData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/EquipmentInfo", "equipmentStorage"};
  int name = 0;
  std::vector<int> visualUpgradeGrades;  // from these grades on it looks different
  std::vector<std::string> icons;        // one for each look: names in the document, content keys here
  std::vector<std::string> prefabs;
  std::vector<int> equipmentBonuses;  // in the order in which they open
  int slotIndex = 0;
  bool cantDropFromChest = false;
  bool temporary = false;  // exists only during an event
  FIELDS(id, name, visualUpgradeGrades, icons, prefabs, equipmentBonuses, slotIndex, cantDropFromChest,
         temporary)

  void OnDeSerealized() override;
};

class EquipmentStorage : public BaseDataStorage<EquipmentData> {
 public:
  static EquipmentStorage& Get();

  std::vector<int> GetNewDropPool() const;  // ids of what chests can give
};
