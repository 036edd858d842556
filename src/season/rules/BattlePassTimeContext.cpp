#include "season/rules/BattlePassTimeContext.h"

#include "engine/tasks/Loop.h"
#include "game/restaurants/RunningLevel.h"
#include "storage/DBHelper.h"
#include "ui/WindowController.h"

static constexpr int kDay = 24 * 3600;  // days end at midnight, UTC

Task<> BattlePassTimeContext::CheckStateBattlePasses() {
  co_await CheckSeasons();
  CheckDay();
}

void BattlePassTimeContext::OnTimeReached(double, const ITimelineEventInfo& payload) {
  if (payload.EventType() == TimelineEventType::BattlePassNewDay) return CheckDay();
  CheckSeasons().Forget();
}

Task<> BattlePassTimeContext::CheckSeasons() {
  co_await CheckExisting();
  if (!season.Record()) CheckNew();
}

Task<> BattlePassTimeContext::CheckExisting() {
  auto record = season.Record();
  auto running = record ? season.Schedule().GetByKey(record->battlePassScheduleId) : nullptr;
  if (!running) co_return;
  int now = globalAppState.Time();
  auto runsNow = [&](auto& one) { return one->startDateUnixTime <= now && now < one->endDateUnixTime; };
  // One whose date is mistyped goes on until the next one begins.
  bool isMistyped = running->endDateUnixTime <= running->startDateUnixTime;
  auto& seasons = season.Schedule().GetAllBattlePassScheduleStartDateSort();
  if (isMistyped && std::ranges::none_of(seasons, runsNow)) co_return;
  if (now >= running->endDateUnixTime) co_return co_await Finish();
  if (!record->isTimelineEventPlaned) PlanEnd(*running);
}

void BattlePassTimeContext::CheckNew() {
  int now = globalAppState.Time();
  auto& seasons = season.Schedule().GetAllBattlePassScheduleStartDateSort();
  auto next = std::ranges::find_if(seasons, [&](auto& one) {
    return one->endDateUnixTime > now && season.Passes().ContainsByKey(one->bpId);  // it may be mistyped
  });
  if (next == seasons.end()) return;
  if ((*next)->startDateUnixTime <= now) return Begin(**next);
  timeline.Add((*next)->startDateUnixTime - now, std::make_shared<BattlePassTimelineEventInfo>(), *this);
}

void BattlePassTimeContext::Begin(const BattlePassScheduleData& next) {
  if (!season.Records().CreateBattlePassUserData(next.bpId, next.id)) return;
  rewards.CalculateRewardType();
  PlanEnd(next);
  PlanNextDay(next);
  season.OnBattlePassStarted.Raise(next.bpId);
  season.OnTracksOffered.Raise();
}

void BattlePassTimeContext::PlanEnd(const BattlePassScheduleData& running) {
  season.Record()->isTimelineEventPlaned = true;
  timeline.Add(running.endDateUnixTime - globalAppState.Time(),
               std::make_shared<BattlePassTimelineEventInfo>(), *this);
}

void BattlePassTimeContext::PlanNextDay(const BattlePassScheduleData& running) {
  int now = globalAppState.Time();
  int left = kDay - now % kDay;
  timeline.TryRemove(BattlePassNewDayTimeLineEventInfo());  // it may be planned already
  if (running.endDateUnixTime >= now + left)
    timeline.Add(left, std::make_shared<BattlePassNewDayTimeLineEventInfo>(), *this);
}

void BattlePassTimeContext::CheckDay() {
  auto record = season.Record();
  if (!record) return;
  int now = globalAppState.Time();
  if (record->lastTimeReset / kDay != now / kDay) {  // a wrong clock may once have been days ahead
    record->currentPointsDaily = record->currentAdDaily = 0;
    record->lastTimeReset = now;
    record->isStatEventNewDaySent = false;
    season.Save();
    season.OnBattlePassNewDay.Raise(record->battlePassId);
  }
  if (auto running = season.Schedule().GetByKey(record->battlePassScheduleId)) PlanNextDay(*running);
}

// The player first goes on with what he is doing. A track bought at the last moment brings its prizes too.
Task<> BattlePassTimeContext::Finish() {
  season.OnBattlePassFinished.Raise(season.Record()->battlePassId);
  auto isFree = [] {
    return !WindowController::Get().AnyWindowIsOpenedOrLoading() && !LevelIsInEventState::IsInEvent();
  };
  co_await Until(isFree);
  bool isExplained = windows->IsSeasonExplained();
  if (isExplained) {
    isLastChance = true;
    season.OnTracksOffered.Raise();
    co_await windows->TryShowBattlePassLastChanceWindowAndWaitClosing();
    isLastChance = false;
  }
  std::vector<RewardRef> paidOut;
  DBHelper::AllOrNothing([&] {
    if (isExplained) paidOut = rewards.RewardNotClaimed();
    BattlePassPurchaseContext::ResetBattlePassPurchases(*season.Config());
    season.Records().RemoveWithDb(season.Record());
  });
  if (!paidOut.empty()) co_await windows->TryShowBattlePassRewardWindowAndWaitClosing(std::move(paidOut));
}

int BattlePassTimeContext::GetTimeNextBattlePass() {
  auto& seasons = season.Schedule().GetAllBattlePassScheduleStartDateSort();
  auto next = seasons.begin();
  if (auto record = season.Record()) {
    next = std::ranges::find(seasons, record->battlePassScheduleId, [](auto& one) { return one->id; });
    next = next == seasons.end() ? seasons.begin() : next + 1;
  } else {
    next = std::ranges::find_if(
        seasons, [now = globalAppState.Time()](auto& one) { return one->startDateUnixTime > now; });
  }
  return next == seasons.end() ? -1 : (*next)->startDateUnixTime;
}

int BattlePassTimeContext::GetTimeCurrentBattlePassFinish() {
  auto record = season.Record();
  auto running = record ? season.Schedule().GetByKey(record->battlePassScheduleId) : nullptr;
  return running ? running->endDateUnixTime : -1;
}

bool BattlePassTimeContext::CanPurchaseTracks() {
  return season.IsActive() && (isLastChance || globalAppState.Time() < GetTimeCurrentBattlePassFinish());
}
