#include "game/days/WheelOfFortuneUserStorage.h"

#include "game/base/ServerTime.h"
#include "game/days/WheelOfFortuneStorage.h"

WheelOfFortuneUserStorage& WheelOfFortuneUserStorage::Get() { return Run::Get<WheelOfFortuneUserStorage>(); }

WheelOfFortuneUserData* WheelOfFortuneUserStorage::GetDataOrCreateNew(int id, bool needCreateNew) {
  auto* record = FindOrAdd(id == -1 ? WheelOfFortuneStorage::GetWheelOfFortuneId() : id, needCreateNew);
  if (record && !record->dontForceResetData && _inited) {
    ForceResetUserDataAfterUpdate(*record);
  }
  return record;
}

void WheelOfFortuneUserStorage::ForceResetUserDataAfterUpdate(WheelOfFortuneUserData& record) {
  constexpr int kWelcomeSpins = 5;
  record.dontForceResetData = true;
  record.lastRotationTime = 0;
  record.lastFreeRotationTime = 0;
  record.freeSpinsCount = 0;
  record.countAvailable = kWelcomeSpins;
  UpdateItem(record);
}

void WheelOfFortuneUserStorage::CheckReset(int lastRotationTime) {
  if (lastRotationTime >= 0 && Utility::IsSetTimeDiffServer() &&
      Utility::NeedUpdateDailyTimer(lastRotationTime)) {
    ResetUserData();
  }
}
void WheelOfFortuneUserStorage::ResetUserData() {
  auto& record = *GetDataOrCreateNew(-1, true);
  record.lastFreeRotationTime = 0;
  record.freeSpinsCount = 0;
  UpdateItem(record);
}
