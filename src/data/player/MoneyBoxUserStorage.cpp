#include "data/player/MoneyBoxUserStorage.h"

void MoneyBoxUserData::OnDeserealized() {
  currentLevelReactive = currentLevel;
  claimedLevelsObservable = claimedLevels;
}
