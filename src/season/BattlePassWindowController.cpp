#include "app/InfoController.h"
#include "season/BattlePassWindowView.h"
#include "sound/SoundsManager.h"

void BattlePassWindowController::Construct(CurrentBattlePass& theSeason,
                                           BattlePassProgressContext& theProgress,
                                           BattlePassRewardContext& theRewards,
                                           BattlePassOpenWindowContext& theWindows,
                                           IGlobalAppState& appState) {
  season = &theSeason;
  progress = &theProgress;
  rewards = &theRewards;
  windows = &theWindows;
  globalAppState = &appState;
}

void BattlePassWindowController::OnSetViewComplete() {
  season->OnBattlePassFinished.Subscribe(&Disposable, [this](int) { Release(); });
  rewards->CalculateRewardType();
}

void BattlePassWindowController::TapReward(BattlePassTrack track, int level) {
  auto record = season->Record();
  if (rewards->Reward(track, level))
    return SoundsManager::Get().PlayOneShotUI(AudioClips::TAKE_HARD, 0.8f, 1.4f);
  bool isForSale = level <= record->currentLevel && !record->Has(track);
  isForSale ? OpenBuyPremium(track) : InfoController::Show(season->GetReward(track, level).get());
}

int BattlePassWindowController::SecondsLeft() const {
  auto running = season->Schedule().GetByKey(season->Record()->battlePassScheduleId);
  return running ? std::max(running->endDateUnixTime - globalAppState->Time(), 0) : 0;
}
