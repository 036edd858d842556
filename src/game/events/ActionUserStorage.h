#pragma once
#include "game/base/BaseUserDataStorage.h"

// How far the player is in a city's line of quests.
struct ActionUserData : BaseUserData {
  static constexpr RecordNames kNames{"ActionUserData", "actionUserStorage"};
  int currentQuest = 0;       // its place in the line
  bool isPremActive = false;  // the better rewards were bought
  FIELDS(id, currentQuest, isPremActive)
};

class ActionUserStorage : public BaseUserDataStorage<ActionUserData> {
 public:
  static ActionUserStorage& Get();

  // A new record is written with its first UpdateItem.
  ActionUserData* GetDataOrCreateNew(int id, bool needCreateNew) override {
    return FindOrAdd(id, needCreateNew);
  }
};
