#include "season/BattlePassTools.h"

#include <algorithm>

#include "game/restaurants/RunningLevel.h"
#include "hud/buttons/LockedButtonController.h"
#include "shop/IIAPController.h"

BattlePassTools::BattlePassTools(CurrentBattlePass& season, BattlePassProgressContext& progress,
                                 BattlePassPurchaseContext& purchases, BattlePassTimeContext& time,
                                 BattlePassOpenWindowContext& windows, IBattlePassHeterogeneousData& data)
    : season(season), progress(progress), purchases(purchases), time(time), windows(windows), data(data) {
  season.OnTracksOffered.Subscribe(this, IIAPController::AskForLatePayments);
}

bool BattlePassTools::TryGetCurrentBattlePassTokenIcon(std::string& iconName) {
  iconName = IsAnyBattlePassActive() ? season.Config()->tokenName : "";
  return !iconName.empty();
}

int BattlePassTools::GetPointsCountForBenchUpgrade() {
  return season.IsActive() ? std::min(season.Config()->pointsForBenchUpgrade, progress.PointsLeftToday()) : 0;
}
int BattlePassTools::GetPointsCountForUpgrade() {
  return season.IsActive() ? std::min(season.Config()->pointsForUpgrade, progress.PointsLeftToday()) : 0;
}

int BattlePassTools::GetCurrentBattlePassId() {
  return season.IsActive() ? season.Record()->battlePassId : 0;
}

bool BattlePassTools::IsBattlePassButtonAvailable() {
  return !LevelIsInEventState::IsInEvent() &&
         LockedButtonController::Get().IsButtonsUnlocked(TutorialUnlockButtonType::BattlePass);
}
