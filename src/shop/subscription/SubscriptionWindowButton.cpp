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
  Ticker::OnTick().Subscribe(this, [this] { RefreshPin(); });
  LevelController::Get().OnLevelGameObjectLoaded.Subscribe(this, [this] { ShowIfUseful(); });
}

void SubscriptionWindowButton::ShowIfUseful() {
  Owner().SetActive(PlayerUserStorage::Get().IsTicketsAvailable() && !IAPXsollaController::NeedUsexsolla());
  RefreshPin();
}

void SubscriptionWindowButton::RefreshPin() {
  if (!SubscriptionUserStorage::Get().IsInited()) return;
  auto& controller = SubscriptionController::Get();
  auto& record = controller.Record();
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
    RefreshPin();
  }
  SubscriptionWindow::ShowAsync(WindowPriority::FromClick).Forget();
}
