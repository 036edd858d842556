#include "shop/subscription/SubscriptionWindowButton.h"

#include "app/Ticker.h"
#include "game/player/PlayerUserStorage.h"
#include "hud/buttons/ShowBadge.h"
#include "level/LevelController.h"
#include "shop/IAPXsollaController.h"
#include "shop/SubscriptionController.h"
#include "shop/subscription/SubscriptionWindow.h"
#include "sound/SoundsManager.h"

COMPONENT(SubscriptionWindowButton)

void SubscriptionWindowButton::OnCreate() {
  Ticker::OnTick().Subscribe(this, [this] { Refresh(); });
  LevelController::Get().OnLevelGameObjectLoaded.Subscribe(this, [this] { Refresh(); });
}

// Whoever has bought it elsewhere gets his presents also where it isn't sold.
void SubscriptionWindowButton::Refresh() {
  if (!SubscriptionUserStorage::Get().IsInited()) return;
  auto& controller = SubscriptionController::Get();
  auto& record = controller.Record();
  bool isSold = !IAPXsollaController::NeedUsexsolla();
  bool isOwned = record.expireTime != 0 || record.HasReward();
  Owner().SetActive(PlayerUserStorage::Get().IsTicketsAvailable() && (isSold || isOwned));
  if (record.openedWindowToday) record.TryResetWindowOpenTime();
  bool hasNews = record.HasReward() || (!record.openedWindowToday && !controller.IsSubscriptionActive());
  ShowBadge(*pin, hasNews && _myLockedButton->IsUnlockedOrUnlocking());
}

void SubscriptionWindowButton::Click() {
  if (!_myLockedButton->TryClick()) return;
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
  if (pin->IsActive()) {
    auto& record = SubscriptionController::Get().Record();
    record.SetLastOpenedTime();
    SubscriptionUserStorage::Get().UpdateItem(record);
    Refresh();
  }
  SubscriptionWindow::ShowAsync(WindowPriority::FromClick).Forget();
}
