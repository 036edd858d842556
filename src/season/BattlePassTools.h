#pragma once
#include "game/season/IBattlePassTools.h"
#include "season/BattlePassOpenWindowContext.h"
#include "season/rules/BattlePassHeterogeneousDataWrapper.h"
#include "season/rules/BattlePassProgressContext.h"
#include "season/rules/BattlePassPurchaseContext.h"
#include "season/rules/BattlePassTimeContext.h"

class BattlePassTools : public IBattlePassTools, Subscriber {
 public:
  BattlePassTools(CurrentBattlePass& season, BattlePassProgressContext& progress,
                  BattlePassPurchaseContext& purchases, BattlePassTimeContext& time,
                  BattlePassOpenWindowContext& windows, IBattlePassHeterogeneousData& data);

  Task<> ShowBattlePassWindow(bool highlightSkin) override {
    return windows.ShowBattlePassWindow(highlightSkin);
  }
  void AddPoints(int count, const std::string& placement) override { progress.AddPoints(count, placement); }
  bool AnyBattlePassWasActive() override { return data.AnyBattlePassWasActive(); }
  bool IsAnyBattlePassActive() override { return IsBattlePassButtonAvailable() && season.IsActive(); }
  bool TryGetCurrentBattlePassTokenIcon(std::string& iconName) override;
  bool CanPurchaseTracks() override { return time.CanPurchaseTracks(); }
  void PurchaseNormalTrack() override { purchases.Purchase(BattlePassTrack::Normal); }
  void PurchaseEliteTrack() override { purchases.Purchase(BattlePassTrack::Elite); }
  int GetPointsCountForBenchUpgrade() override;
  int GetPointsCountForUpgrade() override;
  int GetTimeToNextBattlePass() override { return time.GetTimeNextBattlePass(); }
  int GetTimeCurrentBattlePassFinish() override { return time.GetTimeCurrentBattlePassFinish(); }
  int GetCurrentBattlePassId() override;
  bool CanAddPoints() override { return progress.PointsLeftToday() > 0; }
  bool HasNotClaimedRewards() override {
    return season.IsActive() && season.Record()->HasNotClaimedRewards();
  }
  bool IsBattlePassButtonAvailable() override;

 private:
  CurrentBattlePass& season;
  BattlePassProgressContext& progress;
  BattlePassPurchaseContext& purchases;
  BattlePassTimeContext& time;
  BattlePassOpenWindowContext& windows;
  IBattlePassHeterogeneousData& data;
};
