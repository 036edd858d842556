#pragma once
#include "game/base/BaseUserDataStorage.h"

// Where advertisements are offered.
enum class AdType {
  AFKWindow,
  BoostWindow,
  AdBoost,
  FreeChest,
  Banner,
  LimitedCountAd,
  BoostWindowStoryMod,
  StaffAd,
  InvestorAd,
  FirstTableHard,
  DishOfTheDaySkipCoolDown,
  StaffSkins,
  WheelOfFortune,
  Marathon,
  SecondaryEventWindow,
  Upgrade,
  ProgressEventInvestor,
  BattlePass,
};

// The pause of one place; its id is the AdType.
struct AdCooldownUserData : BaseUserData {
  static constexpr RecordNames kNames{"AddCooldownUserData", "addCooldownUserStorage"};
  int CurrentWatchCount = 0;
  int MaxWatchCount = 0;  // so many advertisements, then comes the pause
  int endTime = 0;
  FIELDS(id, CurrentWatchCount, MaxWatchCount, endTime)
};

class AdCooldownUserStorage : public BaseUserDataStorage<AdCooldownUserData> {
 public:
  static AdCooldownUserStorage& Get();

  // A new record is written with its first UpdateItem.
  AdCooldownUserData* GetDataOrCreateNew(int id, bool needCreateNew) override {
    return FindOrAdd(id, needCreateNew);
  }
  AdCooldownUserData& GetData(AdType place) { return *GetDataOrCreateNew(int(place), true); }
  int GetTime(AdType place) { return GetData(place).endTime; }
  void SetTime(AdType place, int end);
  void AddTime(AdType place, int seconds);  // to what is left
};
