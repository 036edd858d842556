#pragma once
#include "game/base/BaseUserDataStorage.h"

// The spins of one wheel; its id is the wheel's.
struct WheelOfFortuneUserData : BaseUserData {
  static constexpr RecordNames kNames{"WheelOfFortuneUserData", "wheelOfFortuneUserStorage"};
  int lastRotationTime = 0;
  int lastFreeRotationTime = 0;
  int freeSpinsCount = 0;  // used today
  int countAvailable = 0;
  bool dontForceResetData = false;  // it was filled once after an update of the game
  FIELDS(id, lastRotationTime, lastFreeRotationTime, freeSpinsCount, countAvailable, dontForceResetData)
};

class WheelOfFortuneUserStorage : public BaseUserDataStorage<WheelOfFortuneUserData> {
 public:
  static WheelOfFortuneUserStorage& Get();

  // Id -1 stands for the current wheel.
  WheelOfFortuneUserData* GetDataOrCreateNew(int id, bool needCreateNew) override;
  void CheckReset(int lastRotationTime);  // a new day gives new free spins
  void ResetUserData();

 private:
  void ForceResetUserDataAfterUpdate(WheelOfFortuneUserData& record);
};
