#pragma once
#include <string>
#include <vector>

#include "engine/base/Geometry.h"
#include "game/base/BaseDataStorage.h"

enum class WheelOfFortuneRewardType { Hard = 1, Chest, SkipTime, EventToken, AdTicket };

// A sector. Its id is unique within its wheel.
struct WheelOfFortuneElementData : BaseData {
  static constexpr TableNames kNames{};
  WheelOfFortuneRewardType rewardType{};
  std::string icon;
  int colorId = 0;
  int textColorId = 0;
  int rewardCount = 0;
  int rewardId = 0;
  int probability = 0;  // the document has the sector's weight; here it becomes the end of its range of draws
  int activatorId = 0;
  FIELDS(id, rewardType, icon, colorId, textColorId, rewardCount, rewardId, probability, activatorId)

  Colour Color() const;
  Colour TextColor() const;
  bool IsActive() const;
};

struct WheelOfFortuneSettings : BaseData {
  static constexpr TableNames kNames{"Data/Tables/WheelOfFortuneSettings", "wheelOfFortuneStorage"};
  int availableFreeSpinsCount = 0;  // a day
  int maxAdWatchCount = 0;          // a day
  int coolDownTime = 0;             // seconds, as are the other times
  int rotationTime = 0;
  int spinCount = 0;  // full turns before it stops
  float pointerResetTime = 0;
  int rotationConditionLocalizationId = 0;
  std::vector<WheelOfFortuneElementData> rewards;
  FIELDS(id, availableFreeSpinsCount, maxAdWatchCount, coolDownTime, rotationTime, spinCount,
         pointerResetTime, rotationConditionLocalizationId, rewards)

  void OnDeSerealized() override;
  std::vector<const WheelOfFortuneElementData*> Rewards() const;  // the active sectors

  int drawTotal = 0;  // draws lie below it
};

// There are several wheels; wheel id -1 stands for the current one.
class WheelOfFortuneStorage : public BaseDataStorage<WheelOfFortuneSettings> {
 public:
  using Sectors = std::vector<const WheelOfFortuneElementData*>;
  static WheelOfFortuneStorage& Get();

  static int GetWheelOfFortuneId();                 // of the current wheel
  const WheelOfFortuneSettings* GetObject() const;  // the same
  int GetAvailableFreeSpinsCount() const { return Wheel().availableFreeSpinsCount; }
  int GetMaxAdWatchCount() const { return Wheel().maxAdWatchCount; }
  int GetCoolDownTime() const { return Wheel().coolDownTime; }
  int GetRotationTime() const { return Wheel().rotationTime; }
  int GetSpinCount() const { return Wheel().spinCount; }
  float GetPointerResetTime() const { return Wheel().pointerResetTime; }
  int GetRotationConditionLocalizationId() const { return Wheel().rotationConditionLocalizationId; }

  Sectors GetAllElementsWithoutCheckingNeeds(int wheelId) const;
  Sectors GetAllElements(int wheelId);  // the active ones; the next draw is among them
  void ReinitSum(int wheelId);
  const WheelOfFortuneElementData& GetElementById(int sectorId) const;  // throws std::out_of_range
  // The index is that among the active sectors.
  void GetRandomElementIndex(int& sectorId, int& index);

 private:
  WheelOfFortuneSettings& Wheel(int wheelId = -1) const;
};
