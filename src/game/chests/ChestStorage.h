#pragma once
#include <string>
#include <vector>

#include "game/base/BaseDataStorage.h"
#include "game/base/EEventType.h"
#include "game/prizes/Rewards.h"

struct ChestData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/ChestData", "chestStorage"};
  int level = 0;
  int coolLevel = 0;     // its rank
  int nextLevelId = 0;   // the chest it turns into
  int upgradeCount = 0;  // after so many openings
  std::string icon;
  std::string smallRewardIcon;
  std::string iconHud;
  std::string iconShadow;
  std::string iconClose;
  std::string iconOpen;
  int name = 0;
  EEventType eventType = EEventType::None;
  std::vector<int> addedWearIds;         // may drop besides the usual clothes
  std::vector<int> onlyPossibleWearIds;  // if there are any, nothing else drops
  int replaceChestId = 0;                // takes its place while items have experience
  bool withMultipleItems = false;        // such a chest is never replaced
  Rewards rewards;
  FIELDS(id, level, coolLevel, nextLevelId, upgradeCount, icon, smallRewardIcon, iconHud, iconShadow,
         iconClose, iconOpen, name, eventType, addedWearIds, onlyPossibleWearIds, replaceChestId,
         withMultipleItems, rewards)
};

class ChestStorage : public BaseDataStorage<ChestData> {
 public:
  static ChestStorage& Get();

  using BaseDataStorage::GetObjectByID;
  const ChestData* GetObjectByID(int id, bool replaceIfNeeded) const;
};
