#pragma once
#include "game/base/BaseDataStorage.h"

enum class NeedType {
  UserReachedLevel = 1,
  SlotHaveBought,
  EventIsActive,
  QuestIsDoneOrInProgress,
  TimePassed,
  IsInStoryMod,
  IsBenchPlaced,
  HasUpgrade,
  CityPassed,
  SlotIsActive,
  BenchReachedLevel,
  AdTicketsAvailable,
  IsItemXpSystemAvailable,
  PlayerHaveX4Boost,
  IsInProgressEvent,
  TutorialCompletedOrInProgress,
  ManagerHaveLevel,
};

// A condition; the values' meaning depends on its type.
struct NeedData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/NeedData", "needStorage"};
  NeedType type{};
  bool isValueFalse = false;  // the opposite is wanted
  int value1 = 0;
  int value2 = 0;
  FIELDS(id, type, isValueFalse, value1, value2)
};

class NeedStorage : public BaseDataStorage<NeedData> {
 public:
  static NeedStorage& Get();
  using BaseDataStorage::ExistingRow;  // throws std::out_of_range
};
