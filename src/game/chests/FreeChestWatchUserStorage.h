#pragma once
#include "game/base/BaseUserDataStorage.h"

// When the free chests were last taken; 0: they can be taken.
struct FreeChestUserData : BaseUserData {
  static constexpr RecordNames kNames{"FreeChestUserData", "freeChestUserData"};
  int freeChestFreeTakeTime = 0;
  int freeChestFirstAdTakeTime = 0;
  int freeChestSecondAdTakeTime = 0;
  int freeChestThirdAdTakeTime = 0;
  FIELDS(id, freeChestFreeTakeTime, freeChestFirstAdTakeTime, freeChestSecondAdTakeTime,
         freeChestThirdAdTakeTime)
};

// Record 0 is the main game's, record 1 that of event play. Where no id is given, the current one is meant.
class FreeChestWatchUserStorage : public BaseUserDataStorage<FreeChestUserData> {
 public:
  static FreeChestWatchUserStorage& Get();

  void InitItems() override;
  FreeChestUserData* GetDataOrCreateNew(int id, bool needCreateNew) override {
    return FindOrAddOnceLoaded(id, needCreateNew);
  }

  int GetFreeChestFreeTakeTime(int id = -1);  // -1: the current record
  int GetFreeChestFirstAdTakeTime() { return Current().freeChestFirstAdTakeTime; }
  int GetFreeChestSecondAdTakeTime() { return Current().freeChestSecondAdTakeTime; }
  int GetFreeChestThirdAdTakeTime() { return Current().freeChestThirdAdTakeTime; }
  // Taken now
  void SetFreeChestFreeTakeTime() { SetNow(&FreeChestUserData::freeChestFreeTakeTime); }
  void SetFreeChestFirstAdTakeTime() { SetNow(&FreeChestUserData::freeChestFirstAdTakeTime); }
  void SetFreeChestSecondAdTakeTime() { SetNow(&FreeChestUserData::freeChestSecondAdTakeTime); }
  void SetFreeChestThirdAdTakeTime() { SetNow(&FreeChestUserData::freeChestThirdAdTakeTime); }
  void ResetFreeChestFreeTakeTime() { Set(&FreeChestUserData::freeChestFreeTakeTime, 0); }
  void ResetFreeChestFirstAdTakeTime() { Set(&FreeChestUserData::freeChestFirstAdTakeTime, 0); }
  void ResetFreeChestSecondAdTakeTime() { Set(&FreeChestUserData::freeChestSecondAdTakeTime, 0); }
  void ResetFreeChestThirdAdTakeTime() { Set(&FreeChestUserData::freeChestThirdAdTakeTime, 0); }

 private:
  FreeChestUserData& Current();
  void Set(int FreeChestUserData::* time, int value);
  void SetNow(int FreeChestUserData::* time);
};
