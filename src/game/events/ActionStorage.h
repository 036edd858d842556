#pragma once
#include "game/prizes/ShopKitStorage.h"

// A task of an event, with a prize for everybody and one for those who bought the action.
struct ActionQuestData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/ActionQuestData", "actionQuestStorage"};
  int sort = 0;
  int benchId = 0;
  int lvl = 0;  // that the bench must reach
  int locale = 0;
  ShopKitElement shopKitElementDefault;
  ShopKitElement shopKitElementPrem;
  FIELDS(id, sort, benchId, lvl, locale, shopKitElementDefault, shopKitElementPrem)

  std::string Title() const;
};

class ActionQuestStorage : public BaseDataStorage<ActionQuestData> {
 public:
  static ActionQuestStorage& Get();
};

struct ActionData : BaseData {
  static constexpr TableNames kNames{"Data/Tables/ActionData", "actionStorage"};
  std::vector<int> quests;
  int premSlotId = 0;
  std::string bigImg;
  int name = 0;
  FIELDS(id, quests, premSlotId, bigImg, name)
};

class ActionStorage : public BaseDataStorage<ActionData> {
 public:
  static ActionStorage& Get();
};
