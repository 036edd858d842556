#pragma once
#include "season/rules/CurrentBattlePass.h"
#include "season/rules/IBattlePassOpenWindowContext.h"

// Opens the season's windows.
class BattlePassOpenWindowContext : public IBattlePassOpenWindowContext {
 public:
  explicit BattlePassOpenWindowContext(CurrentBattlePass& season) : season(season) {}

  Task<> ShowBattlePassWindow(bool highlightSkin);
  Task<> ShowBuyPointWindow();
  Task<> ShowBuyPremiumWindow(BattlePassTrack track);
  Task<> ShowTutorialWindow();

  bool IsSeasonExplained() override;
  Task<> TryShowBattlePassLastChanceWindowAndWaitClosing() override;
  Task<> TryShowBattlePassRewardWindowAndWaitClosing(std::vector<RewardRef> rewards) override;

 private:
  void TellOpened();

  CurrentBattlePass& season;
};
