#pragma once
#include "game/base/BaseUserDataStorage.h"

// When boosts end, and how many are in stock.
struct BoostUserData : BaseUserData {
  static constexpr RecordNames kNames{"BoostUserData", "boostUserStorage"};
  int x2RevenueEndTime = 0;
  int x5RevenueEndTime = 0;
  int x2ThreeChestEndTime = 0;  // the additional bonuses
  int x5ThreeChestEndTime = 0;
  int x4TimedShopSlotEndTime = 0;
  int speedUpEndTime = 0;
  int speedUpUseCount = 0;
  int adBonusTime = 0;  // -1: without end
  int x2RevenueAccumulated = 0;
  int x5RevenueAccumulated = 0;
  int skipTimeAccumulated = 0;
  FIELDS(id, x2RevenueEndTime, x5RevenueEndTime, x2ThreeChestEndTime, x5ThreeChestEndTime,
         x4TimedShopSlotEndTime, speedUpEndTime, speedUpUseCount, adBonusTime, x2RevenueAccumulated,
         x5RevenueAccumulated, skipTimeAccumulated)
};

// Record 0 is the main game's, record 1 that of event play. Stock and the x4 bonus are always in record 0.
class BoostUserStorage : public BaseUserDataStorage<BoostUserData> {
 public:
  static BoostUserStorage& Get();

  // What one boost of the stock brings.
  static constexpr int X2Seconds = 1200, X5Seconds = 300, SkipTimeSeconds = 14400;

  void InitItems() override;
  BoostUserData* GetDataOrCreateNew(int id, bool needCreateNew) override {
    return FindOrAddOnceLoaded(id, needCreateNew);
  }

  // Seconds left, below 0 once it is over. Progress events know no boosts.
  int GetX2RevenueTime();
  int GetX5RevenueTime();
  int GetX2ThreeChestTime();
  int GetX5ThreeChestTime();
  int GetSpeedUpTime();
  void AddX2RevenueTime(int seconds) { Prolong(Current(), &BoostUserData::x2RevenueEndTime, seconds); }
  void AddX5RevenueTime(int seconds) { Prolong(Current(), &BoostUserData::x5RevenueEndTime, seconds); }
  void SetSpeedUpTime(int seconds);
  int GetSpeedUpUseCount() { return Current().speedUpUseCount; }
  void AddSpeedUseCount() { Set(Current(), &BoostUserData::speedUpUseCount, GetSpeedUpUseCount() + 1); }
  void ResetSpeedUseCount() { Set(Current(), &BoostUserData::speedUpUseCount, 0); }

  // These take and answer the time of the end.
  int GetAdBonusTime() { return CurrentOfAds().adBonusTime; }
  void SetAdBonusTime(int end) { Set(CurrentOfAds(), &BoostUserData::adBonusTime, end); }
  int GetAdditionalX2AdBonusTime() { return Current().x2ThreeChestEndTime; }
  int GetAdditionalX5AdBonusTime() { return Current().x5ThreeChestEndTime; }
  void SetAdditionalX2BonusTime(int end) { Set(Current(), &BoostUserData::x2ThreeChestEndTime, end); }
  void SetAdditionalX5BonusTime(int end) { Set(Current(), &BoostUserData::x5ThreeChestEndTime, end); }
  int GetX4BonusTime();
  bool IsX4Active();
  // What is left in the main game stays, also when a progress event is played.
  void AddX4BonusTime(int seconds) { Prolong(MainGame(), &BoostUserData::x4TimedShopSlotEndTime, seconds); }

  int GetX2AccumulatedCount() { return MainGame().x2RevenueAccumulated; }
  int GetX5AccumulatedCount() { return MainGame().x5RevenueAccumulated; }
  int GetSkipTimeAccumulatedCount() { return MainGame().skipTimeAccumulated; }
  void AddX2AccumulatedCount(int count) { AddToStock(&BoostUserData::x2RevenueAccumulated, count); }
  void AddX5AccumulatedCount(int count) { AddToStock(&BoostUserData::x5RevenueAccumulated, count); }
  void AddSkipTimeAccumulatedCount(int count) { AddToStock(&BoostUserData::skipTimeAccumulated, count); }

  double GetAdditionalMultiplierBonus();
  double GetTotalMultiplierBoost();  // what all revenue is multiplied by at this moment

 private:
  BoostUserData& MainGame() { return *GetDataOrCreateNew(0, true); }
  BoostUserData& Current();       // record 1 during story events
  BoostUserData& CurrentOfAds();  // record 1 during progress events too
  void Set(BoostUserData& record, int BoostUserData::* field, int value);
  void Prolong(BoostUserData& record, int BoostUserData::* end, int seconds);
  void AddToStock(int BoostUserData::* stock, int count) {
    Set(MainGame(), stock, MainGame().*stock + count);
  }
};
