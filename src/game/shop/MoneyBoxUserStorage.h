#pragma once
#include "engine/base/Observable.h"
#include "game/base/BaseUserDataStorage.h"
#include "game/base/NotCopied.h"

struct MoneyBoxUserData : BaseUserData {
  static constexpr RecordNames kNames{"MoneyBoxUserData", "moneyBoxUserData"};
  int currentLevel = 1;
  std::vector<int> claimedLevels;
  FIELDS(id, currentLevel, claimedLevels)

  // Whoever changes the fields changes these too.
  NotCopied<Observable<int>> currentLevelReactive;
  NotCopied<Observable<std::vector<int>>> claimedLevelsObservable;

  void OnDeserealized() override;
};

class MoneyBoxUserStorage : public BaseUserDataStorage<MoneyBoxUserData> {
 public:
  static MoneyBoxUserStorage& Get();

  // There is one money box, with id 1, whatever the id.
  MoneyBoxUserData* GetDataOrCreateNew(int, bool needCreateNew) override {
    return FindOrAddAndSave(1, needCreateNew);
  }
  MoneyBoxUserData& GetCurrentData() { return *GetDataOrCreateNew(1, true); }
};
