#include "days/MarathonButton.h"

#include "app/Ticker.h"
#include "days/MarathonWindow.h"
#include "game/base/ServerTime.h"
#include "game/player/PlayerUserStorage.h"
#include "hud/buttons/ShowBadge.h"
#include "sound/SoundsManager.h"

COMPONENT(MarathonButton)

void MarathonButton::OnCreate() {
  Ticker::OnTick().Subscribe(this, [this] { Tick(); });
}

// The open window goes on to the next day by itself: what it shows can be taken until then.
void MarathonButton::Tick() {
  auto& player = PlayerUserStorage::Get();
  if (!Utility::IsSetTimeDiffServer() || !player.IsInited()) return;
  bool isOpen = myLockedButton->IsUnlockedOrUnlocking();
  auto* window = MarathonWindow::Get();
  bool isSeen = window && !window->IsHiding();
  if (isOpen && !isSeen && Utility::NeedUpdateDailyTimer(player.GetPlayerMarathon().todayFirstLoginTime))
    MarathonController::Init();
  ShowBadge(*pin, isOpen && MarathonController::CurrentDayRewardNotGotten());
}

void MarathonButton::Click() {
  if (!myLockedButton->TryClick()) return;
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
  MarathonWindow::ShowAsync(WindowPriority::FromClick).Forget();
}
