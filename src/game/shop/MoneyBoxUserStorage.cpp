#include "game/shop/MoneyBoxUserStorage.h"

MoneyBoxUserStorage& MoneyBoxUserStorage::Get() { return Run::Get<MoneyBoxUserStorage>(); }

void MoneyBoxUserData::OnDeserealized() {
  currentLevelReactive = currentLevel;
  claimedLevelsObservable = claimedLevels;
}
