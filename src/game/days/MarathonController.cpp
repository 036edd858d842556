#include "game/days/MarathonController.h"

#include <algorithm>
#include <stdexcept>

#include "game/base/ServerTime.h"
#include "game/base/StartsWith.h"
#include "game/boosts/AdCooldownUserStorage.h"
#include "game/boosts/BoostUserStorage.h"
#include "game/days/MarathonPoolStorage.h"
#include "game/days/MarathonUserStorage.h"
#include "game/level/LevelHelper.h"
#include "game/player/PlayerUserStorage.h"
#include "game/rewards/Prizes.h"

STARTS_WITH(Play, MarathonController::Init())

using enum MarathonInitializationAction;

namespace {

constexpr int kDaysOfWeek = 7, kSecondsOfDay = 86400;

PlayerMarathon& Record() { return PlayerUserStorage::Get().GetPlayerMarathon(); }
void Save(const PlayerMarathon& record) { PlayerUserStorage::Get().SetPlayerMarathon(record); }

bool IsLastOfWeek(int dayNom) { return dayNom % kDaysOfWeek == kDaysOfWeek - 1; }

// What is given only the first times is over for the days that come again.
void EndOneTimeRewards(const MarathonPoolData& week) {
  auto& records = MarathonUserStorage::Get();
  for (auto* day : week.Datas()) {
    if (day->alternativeOneTimeRewards.empty() || records.GetTakeCount(day->id) != 1) continue;
    auto& taken = *records.GetDataOrCreateNew(day->id, true);
    taken.takeCount = 2;
    records.UpdateItem(taken);
  }
}

void BeginWeekAnew(PlayerMarathon& record) {
  record.dayNom = MarathonController::GetStartOfWeek();
  record.notReceivedDays = 0;
  record.rewardReceived = record.adRewardReceived = false;
  record.lastResetTime = Utility::GetUnixTime();
  if (auto* week = MarathonController::GetCurrentWeek()) EndOneTimeRewards(*week);
}

// The last day of a week waits until it is taken.
void GoToNextDay(PlayerMarathon& record) {
  if (IsLastOfWeek(record.dayNom) && !record.rewardReceived) return;
  record.rewardReceived = record.adRewardReceived = false;
  ++record.dayNom;
  ++record.notReceivedDays;
}

// Its boosts are those that the player knows from the boosts' window.
void Grant(const ShopKitElement& reward) {
  auto& boosts = BoostUserStorage::Get();
  bool isBoost = reward.rewardType == KitElementType::AdditionalMultiplierBonus;
  if (isBoost && reward.rewardId == 2) return boosts.AddX2RevenueTime(reward.count);
  if (isBoost && reward.rewardId == 5) return boosts.AddX5RevenueTime(reward.count);
  Prizes::Grant(reward, {.placement = "marathon", .tickets = "marathon", .tellsOfSkippedTime = false});
}

MarathonGift Give(const MarathonData& day) {
  MarathonGift gift{day.dayNom, day.Rewards()};
  for (auto& reward : gift.rewards) {
    if (reward.rewardType == KitElementType::SkipTime)
      gift.money += LevelHelper::Get().GetMoneyForTime(reward.count);
    Grant(reward);
  }
  return gift;
}

void CountTake(const MarathonData& day) {
  auto& records = MarathonUserStorage::Get();
  auto& taken = *records.GetDataOrCreateNew(day.id, true);
  ++taken.takeCount;
  records.UpdateItem(taken);
}

}  // namespace

// A clock that was put right by a day or more gives nothing twice.
MarathonInitializationAction MarathonController::GetMarathonAction() {
  if (!GetCurrentWeek()) return Reset;
  int days = Utility::GetUnixTime() / kSecondsOfDay - Record().todayFirstLoginTime / kSecondsOfDay;
  return days <= 0 ? None : days == 1 ? NewDay : Reset;
}

// A clock that ran some days ahead must not give these days twice. One that was quite wrong is forgotten, or
// the player would wait for years.
static bool IsAheadOfToday(int time) {
  int ahead = time - Utility::GetUnixTime();
  return ahead > 0 && ahead < kDaysOfWeek * kSecondsOfDay;
}

void MarathonController::Init() {
  if (!Utility::IsSetTimeDiffServer()) return;
  DBHelper::AllOrNothing([] {
    auto& record = Record();
    switch (GetMarathonAction()) {
      case None:
        break;
      case NewDay:
        GoToNextDay(record);
        break;
      case Reset:
        BeginWeekAnew(record);
        break;
    }
    if (!IsAheadOfToday(record.todayFirstLoginTime)) record.todayFirstLoginTime = Utility::GetUnixTime();
    Save(record);
  });
}

// Behind the last week it comes again, also for those who had more of them in another version of the game.
int MarathonController::GetStartOfWeek() {
  auto& weeks = MarathonPoolStorage::Get();
  int week = std::min(Record().dayNom / kDaysOfWeek + 1, int(weeks.All().Count()));
  auto* row = weeks.GetObjectByID(week);
  auto days = row ? row->Datas() : std::vector<const MarathonData*>();
  if (days.empty()) throw std::out_of_range("Cannot find current marathon");
  return days.front()->dayNom;
}

static const MarathonData* FindToday(const MarathonPoolData& week) {
  auto days = week.Datas();
  auto today = std::ranges::find(days, Record().dayNom, &MarathonData::dayNom);
  return today == days.end() ? nullptr : *today;
}

const MarathonPoolData* MarathonController::GetCurrentWeek() {
  for (auto& week : MarathonPoolStorage::Get().All()) {
    if (FindToday(week)) return &week;
  }
  return nullptr;
}

const MarathonData* MarathonController::GetCurrentDay() {
  if (!GetCurrentWeek()) Init();
  auto* week = GetCurrentWeek();
  return week ? FindToday(*week) : nullptr;
}

int MarathonController::GetCurrentDayNom() { return Record().dayNom; }
bool MarathonController::CurrentDayRewardNotGotten() { return !Record().rewardReceived; }
bool MarathonController::CurrentDayAdRewardNotGotten() { return !Record().adRewardReceived; }
bool MarathonController::RewardReceived(int dayNom) {
  return dayNom < Record().dayNom - Record().notReceivedDays;
}
bool MarathonController::NeedHideTimer() {
  auto* today = GetCurrentDay();
  return CurrentDayRewardNotGotten() || (today && StateOf(*today) == MarathonDayState::CanBeDoubled);
}

MarathonDayState MarathonController::StateOf(const MarathonData& day) {
  using enum MarathonDayState;
  int today = GetCurrentDayNom();
  if (day.dayNom > today) return Later;
  if (day.dayNom < today) return RewardReceived(day.dayNom) ? Done : CanBeTaken;
  if (CurrentDayRewardNotGotten()) return CanBeTaken;
  return CurrentDayAdRewardNotGotten() && !day.dontUseX2 ? CanBeDoubled : Done;
}

std::vector<MarathonGift> MarathonController::TakeReward() {
  std::vector<MarathonGift> gifts;
  if (!GetCurrentDay() || !CurrentDayRewardNotGotten()) return gifts;
  DBHelper::AllOrNothing([&] {
    auto& record = Record();
    int first = record.dayNom - std::max(0, record.notReceivedDays);
    for (int dayNom = first; dayNom <= record.dayNom; ++dayNom) {
      auto* day = MarathonStorage::Get().GetObjectByDayNom(dayNom);
      if (!day) continue;
      gifts.push_back(Give(*day));
      CountTake(*day);
    }
    record.rewardReceived = true;
    record.notReceivedDays = -1;
    Save(record);
  });
  return gifts;
}

std::vector<MarathonGift> MarathonController::TakeAdReward(int dayNom) {
  std::vector<MarathonGift> gifts;
  auto* day = MarathonStorage::Get().GetObjectByDayNom(dayNom);
  auto* today = GetCurrentDay();
  bool isToday = day == today;
  if (!day || !today || (isToday && !CurrentDayAdRewardNotGotten())) return gifts;
  DBHelper::AllOrNothing([&] {
    if (isToday) gifts = TakeReward();
    gifts.push_back(Give(*day));
    auto& record = Record();
    record.adRewardReceived |= isToday;
    Save(record);
    AdCooldownUserStorage::Get().SetTime(AdType::Marathon, 1);  // there is no pause
  });
  return gifts;
}
