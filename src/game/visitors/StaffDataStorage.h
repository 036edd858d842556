#pragma once
#include <string>
#include <vector>

#include "game/base/BaseDataStorage.h"
#include "game/clothes/EquipmentBonusStorage.h"

// What he is good at: 0.25 is a quarter more, or the chance in one of four.
struct StaffBonus {
  EquipmentBonusTypes bonus{};
  double value = 0;
  std::string icon;
  int localizationId = 0;
  FIELDS(bonus, value, icon, localizationId)
};

// The cook who comes for a while. Only the row with id 0 counts; times are seconds.
struct StaffData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/StaffData", "staffDataStorage"};
  int showTime = 0;
  int activeTime = 0;
  int coolDownTime = 0;
  int startCoolDownTime = 0;
  std::string boxPrefabPath;
  int autoSpawnTime = 0;
  int nameId = 0;
  std::string prefab;  // his model
  std::vector<StaffBonus> bonuses;
  FIELDS(id, showTime, activeTime, coolDownTime, startCoolDownTime, boxPrefabPath, autoSpawnTime, nameId,
         prefab, bonuses)
};

class StaffDataStorage : public BaseDataStorage<StaffData> {
 public:
  static StaffDataStorage& Get();

  int ShowTime() const { return OnlyRow().showTime; }
  int ActiveTime() const { return OnlyRow().activeTime; }
  int CoolDownTime() const { return OnlyRow().coolDownTime; }
  int StartCoolDownTime() const { return OnlyRow().startCoolDownTime; }
  int AutoSpawnTime() const { return OnlyRow().autoSpawnTime; }
  const std::string& BoxPrefabPath() const { return OnlyRow().boxPrefabPath; }
  int NameId() const { return OnlyRow().nameId; }
  const std::string& Prefab() const { return OnlyRow().prefab; }
  const std::vector<StaffBonus>& Bonuses() const { return OnlyRow().bonuses; }
  double GetBonus(EquipmentBonusTypes type) const;
};
