#include "game/boosts/BoostUserStorage.h"

#include "game/base/ServerTime.h"
#include "game/boosts/Boosts.h"
#include "game/player/PlayerUserStorage.h"
#include "game/restaurants/EventScheduleController.h"

namespace {

int TimeLeft(int end) {
  return EventScheduleController::Get().IsProgressEvent() ? 0 : end - Utility::GetUnixTime();
}

}  // namespace

BoostUserStorage& BoostUserStorage::Get() { return Run::Get<BoostUserStorage>(); }

void BoostUserStorage::InitItems() {
  BaseUserDataStorage::InitItems();
  if (items.Count() > 0) return;
  // These stood in the player's record once.
  auto& player = PlayerUserStorage::Get().GetPlayer();
  auto& record = MainGame();
  record.x2RevenueEndTime = player.x2RevenueEndTime;
  record.x5RevenueEndTime = player.x5RevenueEndTime;
  record.speedUpEndTime = player.speedUpEndTime;
  record.speedUpUseCount = player.speedUpUseCount;
  UpdateItem(record);
}

BoostUserData& BoostUserStorage::Current() {
  return *GetDataOrCreateNew(EventScheduleController::Get().IsStoryMod(), true);
}
BoostUserData& BoostUserStorage::CurrentOfAds() {
  return *GetDataOrCreateNew(EventScheduleController::Get().IsEventPlay(), true);
}
void BoostUserStorage::Set(BoostUserData& record, int BoostUserData::* field, int value) {
  record.*field = value;
  UpdateItem(record);
}
void BoostUserStorage::Prolong(BoostUserData& record, int BoostUserData::* end, int seconds) {
  Set(record, end, std::max(record.*end, Utility::GetUnixTime()) + seconds);
}

int BoostUserStorage::GetX2RevenueTime() { return TimeLeft(Current().x2RevenueEndTime); }
int BoostUserStorage::GetX5RevenueTime() { return TimeLeft(Current().x5RevenueEndTime); }
int BoostUserStorage::GetX2ThreeChestTime() { return TimeLeft(Current().x2ThreeChestEndTime); }
int BoostUserStorage::GetX5ThreeChestTime() { return TimeLeft(Current().x5ThreeChestEndTime); }
int BoostUserStorage::GetSpeedUpTime() { return TimeLeft(Current().speedUpEndTime); }
void BoostUserStorage::SetSpeedUpTime(int seconds) {
  Set(Current(), &BoostUserData::speedUpEndTime, Utility::GetUnixTime() + seconds);
}

int BoostUserStorage::GetX4BonusTime() {
  return EventScheduleController::Get().IsProgressEvent() ? 0 : MainGame().x4TimedShopSlotEndTime;
}
bool BoostUserStorage::IsX4Active() { return Utility::GetUnixTime() < GetX4BonusTime(); }

double BoostUserStorage::GetAdditionalMultiplierBonus() {
  int bonus = (GetX2ThreeChestTime() > 0 ? 2 : 0) + (GetX5ThreeChestTime() > 0 ? 5 : 0);
  return std::max(bonus, 1);
}

double BoostUserStorage::GetTotalMultiplierBoost() {
  auto& boosts = Boosts::Get();
  double total = boosts.IsAdBoostActive() ? boosts.ADRevenue() : 0;
  if (GetX2RevenueTime() > 0) total += 2;
  if (GetX5RevenueTime() > 0) total += 5;
  if (double bonus = GetAdditionalMultiplierBonus(); bonus > 1) total += bonus;
  if (PlayerUserStorage::Get().IsX2RevenueActive()) total += 2;
  return std::max(total, 1.0) * (IsX4Active() ? 4 : 1);
}
