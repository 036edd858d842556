#pragma once
#include <string>

#include "data/base/BaseDataStorage.h"

// The cook who comes for a while. Only the row with id 0 counts; times are seconds.
struct StaffData : BaseData {
  int showTime = 0;
  int activeTime = 0;
  int coolDownTime = 0;
  int startCoolDownTime = 0;
  std::string boxPrefabPath;
  int autoSpawnTime = 0;
  FIELDS(id, showTime, activeTime, coolDownTime, startCoolDownTime, boxPrefabPath, autoSpawnTime)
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
};
