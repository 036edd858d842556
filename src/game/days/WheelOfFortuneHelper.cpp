#include "game/days/WheelOfFortuneHelper.h"

#include <algorithm>

#include "game/base/RandomHelper.h"
#include "game/base/ServerTime.h"
#include "game/benches/LevelBenches.h"
#include "game/days/WheelOfFortuneStorage.h"
#include "game/days/WheelOfFortuneUserStorage.h"
#include "game/level/LevelHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/rewards/Prizes.h"

static WheelOfFortuneUserData& Record() {
  return *WheelOfFortuneUserStorage::Get().GetDataOrCreateNew(-1, true);
}

bool WheelOfFortuneHelper::CanTurn() {
  return LevelBenches::Get().GetTotalSumPerSecond(EBenchRevenueConditionType::Auto) > 0;
}

bool WheelOfFortuneHelper::HasFreeSpins() {
  return Record().freeSpinsCount < WheelOfFortuneStorage::Get().GetAvailableFreeSpinsCount();
}

int WheelOfFortuneHelper::GetCoolDownTime(const WheelOfFortuneUserData& userData, bool& isFree) {
  auto& wheel = WheelOfFortuneStorage::Get();
  int now = Utility::GetUnixTime();
  int untilTomorrow = Utility::GetDailyUpdateTime(now);
  isFree = userData.countAvailable == wheel.GetMaxAdWatchCount();
  if (isFree) return untilTomorrow;
  // What is due already waits for the free spin.
  int untilNext = std::max(0, userData.lastRotationTime + wheel.GetCoolDownTime() - now);
  isFree = untilNext >= untilTomorrow;
  return std::min(untilNext, untilTomorrow);
}

void WheelOfFortuneHelper::BringSpinsBack() {
  auto& records = WheelOfFortuneUserStorage::Get();
  auto& wheel = WheelOfFortuneStorage::Get();
  auto& record = Record();
  if (record.freeSpinsCount > 0) records.CheckReset(record.lastFreeRotationTime);
  int before = record.countAvailable;
  while (!HasFreeSpins() && record.countAvailable < wheel.GetMaxAdWatchCount() &&
         record.lastRotationTime + wheel.GetCoolDownTime() <= Utility::GetUnixTime()) {
    ++record.countAvailable;
    record.lastRotationTime += wheel.GetCoolDownTime();
  }
  if (record.countAvailable != before) records.UpdateItem(record);
}

static void CountSpin(bool isFree) {
  auto& record = Record();
  int now = Utility::GetUnixTime();
  if (isFree) {
    record.lastFreeRotationTime = now;
    ++record.freeSpinsCount;
  } else {
    if (record.countAvailable >= WheelOfFortuneStorage::Get().GetMaxAdWatchCount())
      record.lastRotationTime = now;
    record.countAvailable = std::max(0, record.countAvailable - 1);
  }
  WheelOfFortuneUserStorage::Get().UpdateItem(record);
  PlayerUserStorage::Get().AddWheelOfFortuneWatchesCount();
}

static KitElementType KindOf(WheelOfFortuneRewardType type) {
  switch (type) {
    case WheelOfFortuneRewardType::Hard:
      return KitElementType::Hard;
    case WheelOfFortuneRewardType::Chest:
      return KitElementType::Chest;
    case WheelOfFortuneRewardType::SkipTime:
      return KitElementType::SkipTime;
    case WheelOfFortuneRewardType::EventToken:
      return KitElementType::EventToken;
    case WheelOfFortuneRewardType::AdTicket:
      return KitElementType::AdTicket;
  }
  return KitElementType::Hard;
}

WheelOfFortuneSpin WheelOfFortuneHelper::Spin(bool isFree) {
  constexpr const char* kPlacement = "wheelOfFortune";
  auto& wheel = WheelOfFortuneStorage::Get();
  WheelOfFortuneSpin spin;
  int sectorId = 0;
  wheel.ReinitSum(-1);
  wheel.GetRandomElementIndex(sectorId, spin.index);
  spin.sector = &wheel.GetElementById(sectorId);
  spin.prize.icon = spin.sector->icon;
  spin.prize.rewardType = KindOf(spin.sector->rewardType);
  spin.prize.count = spin.sector->rewardCount;
  spin.prize.rewardId = spin.sector->rewardId;
  if (spin.prize.rewardType == KitElementType::SkipTime) {
    spin.money = LevelHelper::Get().GetMoneyForTime(spin.prize.count);
  }
  DBHelper::AllOrNothing([&] {
    CountSpin(isFree);
    Prizes::Grant(spin.prize, {.placement = kPlacement, .tickets = kPlacement, .tellsOfSkippedTime = false});
  });
  return spin;
}

float WheelOfFortuneHelper::DrawRestingAngle(int index, int sectorCount) {
  constexpr float kWide = 18, kMargin = 9;
  float sector = 360.f / float(sectorCount), share = float(RandomHelper::Next(100)) / 100;
  float border = -sector * float(index) - sector / 2;
  if (sector > kWide) return border + kMargin + (sector - kWide) * share;
  return border + sector * (.1f + .8f * share);
}
