#pragma once
#include "modules/gameplay_components/IGlobalAppState.h"
#include "modules/gameplay_components/ITimelineEventScheduler.h"
#include "season/rules/BattlePassPurchaseContext.h"
#include "season/rules/BattlePassRewardContext.h"
#include "season/rules/IBattlePassOpenWindowContext.h"

// Begins seasons, ends them, and begins each of their days, by the calendar and the backend's clock.
class BattlePassTimeContext : public ITimelineEventSchedulerHandler {
 public:
  BattlePassTimeContext(CurrentBattlePass& season, BattlePassRewardContext& rewards,
                        IGlobalAppState& globalAppState, ITimelineEventScheduler& timeline,
                        Lazy<IBattlePassOpenWindowContext> windows)
      : season(season),
        rewards(rewards),
        globalAppState(globalAppState),
        timeline(timeline),
        windows(windows) {}

  Task<> CheckStateBattlePasses();  // once the game has started
  // In seconds since 1970, or -1.
  int GetTimeNextBattlePass();
  int GetTimeCurrentBattlePassFinish();
  bool CanPurchaseTracks();  // they would bring something

  void OnTimeReached(double time, const ITimelineEventInfo& payload) override;

 private:
  Task<> CheckSeasons();
  Task<> CheckExisting();
  void CheckNew();
  void CheckDay();
  void Begin(const BattlePassScheduleData& next);
  void PlanEnd(const BattlePassScheduleData& running);
  void PlanNextDay(const BattlePassScheduleData& running);
  Task<> Finish();

  CurrentBattlePass& season;
  BattlePassRewardContext& rewards;
  IGlobalAppState& globalAppState;
  ITimelineEventScheduler& timeline;
  Lazy<IBattlePassOpenWindowContext> windows;
  bool isLastChance = false;  // the season is over, and its tracks are offered once more
};

struct BattlePassTimelineEventInfo : ITimelineEventInfo {  // a season begins or ends
  TimelineEventType EventType() const override { return TimelineEventType::BattlePass; }
};
struct BattlePassNewDayTimeLineEventInfo : ITimelineEventInfo {
  TimelineEventType EventType() const override { return TimelineEventType::BattlePassNewDay; }
};
