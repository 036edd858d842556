#include "game/boosts/AdCooldownUserStorage.h"

#include "game/base/ServerTime.h"

AdCooldownUserStorage& AdCooldownUserStorage::Get() { return Run::Get<AdCooldownUserStorage>(); }

void AdCooldownUserStorage::SetTime(AdType place, int end) {
  GetData(place).endTime = end;
  UpdateItem(GetData(place));
}

void AdCooldownUserStorage::AddTime(AdType place, int seconds) {
  SetTime(place, std::max(GetTime(place), Utility::GetUnixTime()) + seconds);
}
