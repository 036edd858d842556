#pragma once
#include <string>
#include <vector>

#include "game/base/BaseDataStorage.h"

struct ShopEventUserData;

// Slots that are sold only on some days, and how the shop dresses up for them.
struct ShopEventData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/ShopEventData", "shopEventData"};
  std::string sticker;
  std::string shopSticker;
  int shopMultiplier = 0;
  std::string hudIcon;
  std::vector<int> slots;
  int tabId = 0;
  bool needHardIcon = false;
  FIELDS(id, sticker, shopSticker, shopMultiplier, hudIcon, slots, tabId, needHardIcon)
};

class ShopEventStorage : public BaseDataStorage<ShopEventData> {
 public:
  static ShopEventStorage& Get();
};

struct ShopEventSchedulerData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/ShopEventSchedulerData", "shopEventSchedulerData"};
  std::string startTimeDate;
  std::string endTimeDate;
  int shopEventId = 0;
  FIELDS(id, startTimeDate, endTimeDate, shopEventId)

  const ShopEventData* shopEvent = nullptr;

  void OnDeSerealized() override;
  int StartTime() const { return startTime; }
  int EndTime() const { return endTime; }
  ShopEventUserData* shopEventUserData() const;  // null until the player's records are loaded

 private:
  int startTime = 0, endTime = 0;
};

class ShopEventSchedulerStorage : public BaseDataStorage<ShopEventSchedulerData> {
 public:
  static ShopEventSchedulerStorage& Get();

  std::vector<const ShopEventSchedulerData*> GetAllSchedulers() const;
};
