#include "game/days/ThreeDaysRewardController.h"

#include <algorithm>
#include <limits>

#include "engine/base/Time.h"
#include "game/base/ServerTime.h"
#include "game/base/SettingsStorage.h"
#include "game/base/StartsWith.h"
#include "game/days/ThreeDaysRewardDataStorage.h"
#include "game/days/ThreeDaysRewardUserDataStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/player/FeaturesDisablingStorage.h"
#include "game/player/PlayerUserStorage.h"
#include "game/rewards/Prizes.h"

STARTS_WITH(Play, ThreeDaysRewardController::Get().Init())

static ThreeDaysRewardUserData& RecordOf(const ThreeDaysRewardData& gift) {
  return *ThreeDaysRewardUserDataStorage::Get().GetDataOrCreateNew(gift.id, true);
}

static int FirstTakeTime() { return PlayerUserStorage::Get().GetThreeDaysRewardFirstGetTime(); }
int ThreeDaysRewardController::EndTime() {
  return FirstTakeTime() + SettingsStorage::Get().GetThreeDaysRewardActiveTime();
}

void ThreeDaysRewardController::Init() {
  constexpr int kLastLevelToBegin = 3;
  bool isEnabled = FeaturesDisablingStorage::Get().IsThreeDaysEnabled();
  bool hasEnded = FirstTakeTime() == 0 ? PlayerHelper::Get().LvlReached(kLastLevelToBegin + 1)
                                       : EndTime() < Utility::GetUnixTime();
  if (!isEnabled || hasEnded) isOver = true;
  _inited = isEnabled;
}

void ThreeDaysRewardController::CheckWidgetIsActive() {
  if (!_inited) return;
  int now = Utility::GetUnixTime(), end = EndTime();
  bool allTooLate = true, allCoolDown = true;
  for (auto& gift : ThreeDaysRewardDataStorage::Get().All()) {
    auto& record = RecordOf(gift);
    if (record.lastTakeTime == 0) return;
    allTooLate = allTooLate && record.nextTakeTime > end;
    allCoolDown = allCoolDown && record.nextTakeTime > now;
  }
  if (allTooLate || (allCoolDown && end < now)) isOver = true;
}

bool ThreeDaysRewardController::IsAnyReady() {
  return std::ranges::any_of(ThreeDaysRewardDataStorage::Get().All(),
                             [](auto& gift) { return RecordOf(gift).nextTakeTime < Utility::GetUnixTime(); });
}

// When the player's clock, without summer time, shows the gift's hour again.
static int NextReset(const ThreeDaysRewardData& gift, int now) {
  constexpr int kHour = 3600, kDay = 24 * kHour;
  int hours = gift.offsetInHours - Time::ZoneOffset() / kHour;
  int untilReset = (Utility::GetDailyUpdateTime(now) + hours * kHour) % kDay;
  return now + (untilReset > 0 ? untilReset : untilReset + kDay);
}

// Nobody at home takes more in a day, UTC. Who goes from time zone to time zone waits for the next one.
static int NextTakeTime(const ThreeDaysRewardData& gift, int takeCountToday, int now) {
  constexpr int kMostInADay = 4;
  int coolDown = takeCountToday == 1 ? gift.firstCooldown : takeCountToday == 2 ? gift.secondCooldown : 0;
  int reset = NextReset(gift, now);
  if (takeCountToday >= kMostInADay) return std::max(reset, Utility::GetStartOfNextDay());
  return coolDown > 0 ? std::min(now + coolDown, reset) : reset;
}

bool ThreeDaysRewardController::Take(const ThreeDaysRewardData& gift) {
  auto& record = RecordOf(gift);
  int now = Utility::GetUnixTime();
  if (now < record.nextTakeTime) return false;
  DBHelper::AllOrNothing([&] {
    Prizes::Grant(gift.reward, {.placement = "shop"});
    if (Utility::NeedUpdateDailyTimer(record.lastTakeTime)) record.takeCountToday = 0;
    ++record.takeCountToday;
    record.lastTakeTime = now;
    PlayerUserStorage::Get().TryUpdateThreeDayFirstTakeTime(now);
    record.nextTakeTime =
        EndTime() < now ? std::numeric_limits<int>::max() : NextTakeTime(gift, record.takeCountToday, now);
    ThreeDaysRewardUserDataStorage::Get().UpdateItem(record);
  });
  return true;
}
