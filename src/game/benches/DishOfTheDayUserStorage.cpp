#include "game/benches/DishOfTheDayUserStorage.h"

#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/restaurants/RunningLevel.h"

DishOfTheDayUserStorage& DishOfTheDayUserStorage::Get() { return Run::Get<DishOfTheDayUserStorage>(); }

int DishOfTheDayUserStorage::GetDataId() { return LevelIsInEventState::IsInEvent(); }

int DishOfTheDayUserStorage::GetRemainingTime() {
  return GetData().lastActivationTime + SettingsStorage::Get().GetDishOfTheDayActiveTime() -
         Utility::GetUnixTime();
}
int DishOfTheDayUserStorage::GetCoolDownTime() {
  int remainingTime = GetRemainingTime();
  return remainingTime > 0 ? 0 : remainingTime + SettingsStorage::Get().GetDishOfTheDayCoolDownTime();
}
bool DishOfTheDayUserStorage::IsDishHot(int benchId) {
  return GetData().selectedDishId == benchId && GetRemainingTime() > 0;
}
