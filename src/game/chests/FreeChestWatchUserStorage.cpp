#include "game/chests/FreeChestWatchUserStorage.h"

#include "game/base/ServerTime.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/EventScheduleController.h"

FreeChestWatchUserStorage& FreeChestWatchUserStorage::Get() { return Run::Get<FreeChestWatchUserStorage>(); }

void FreeChestWatchUserStorage::InitItems() {
  BaseUserDataStorage::InitItems();
  int time = PlayerUserStorage::Get().GetPlayer().freeChestFreeTakeTime;
  if (items.Count() > 0 || time == 0) return;
  // The time stood in the player's record once, and there was only one.
  auto& record = *GetDataOrCreateNew(0, true);
  record.freeChestFreeTakeTime = record.freeChestFirstAdTakeTime = time;
  record.freeChestSecondAdTakeTime = record.freeChestThirdAdTakeTime = time;
  UpdateItem(record);
}

FreeChestUserData& FreeChestWatchUserStorage::Current() {
  return *GetDataOrCreateNew(EventScheduleController::Get().IsEventPlay(), true);
}

int FreeChestWatchUserStorage::GetFreeChestFreeTakeTime(int id) {
  return (id == -1 ? Current() : *GetDataOrCreateNew(id, true)).freeChestFreeTakeTime;
}

void FreeChestWatchUserStorage::Set(int FreeChestUserData::* time, int value) {
  Current().*time = value;
  UpdateItem(Current());
}
void FreeChestWatchUserStorage::SetNow(int FreeChestUserData::* time) { Set(time, Utility::GetUnixTime()); }
