#include "data/player/MoneyBoxUserStorage.h"

MoneyBoxUserStorage& MoneyBoxUserStorage::Get() { return Run::Get<MoneyBoxUserStorage>(); }

void MoneyBoxUserData::OnDeserealized() {
  currentLevelReactive = currentLevel;
  claimedLevelsObservable = claimedLevels;
}
