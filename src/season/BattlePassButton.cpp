#include "season/BattlePassButton.h"

#include "app/Ticker.h"
#include "game/base/ServerTime.h"
#include "game/restaurants/RunningLevel.h"
#include "game/season/IBattlePassTools.h"
#include "game/texts/Localization.h"
#include "hud/buttons/ShowBadge.h"
#include "sound/SoundsManager.h"

COMPONENT(BattlePassButton)

void BattlePassButton::OnCreate() {
  Ticker::OnTick().Subscribe(this, [this] { Refresh(); });
  Owner().SetActive(false);
}

void BattlePassButton::Refresh() {
  auto& season = IBattlePassTools::Get();
  bool isShown = season.GetCurrentBattlePassId() != 0 && !LevelIsInEventState::IsInEvent();
  Owner().SetActive(isShown);
  if (!isShown) return;
  ShowBadge(*pin, myLockedButton->IsUnlockedOrUnlocking() && season.HasNotClaimedRewards());
  int left = season.GetTimeCurrentBattlePassFinish() - Utility::GetUnixTime();
  timerText->SetText(Utility::GetLocalizeTime(std::max(left, 0)));
}

void BattlePassButton::Click() {
  if (!myLockedButton->TryClick()) return;
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
  IBattlePassTools::Get().ShowBattlePassWindow(false).Forget();
}
