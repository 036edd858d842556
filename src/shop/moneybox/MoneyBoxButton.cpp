#include "shop/moneybox/MoneyBoxButton.h"

#include "app/Ticker.h"
#include "game/restaurants/RunningLevel.h"
#include "game/shop/MoneyBoxUserStorage.h"
#include "hud/buttons/LockedButtonController.h"
#include "hud/buttons/ShowBadge.h"
#include "shop/MoneyBoxController.h"
#include "sound/SoundsManager.h"

COMPONENT(MoneyBoxButton)

static bool IsOpen() {
  return RunningLevel::Get().Data() && MoneyBoxController::Get().IsLevelPiggyBankEnabled() &&
         LockedButtonController::Get().IsButtonsUnlocked(TutorialUnlockButtonType::ShopButton);
}

static bool HasPresent() {
  int level = MoneyBoxUserStorage::Get().GetCurrentData().currentLevel;
  return std::ranges::any_of(MoneyBoxController::Get().GetNotClaimedRewards(),
                             [&](auto& present) { return present.level <= level; });
}

void MoneyBoxButton::OnCreate() {
  Ticker::OnTick().Subscribe(this, [this] { Refresh(); });
  Owner().SetActive(false);
}

void MoneyBoxButton::Refresh() {
  Owner().SetActive(IsOpen());
  if (!IsOpen()) return;
  bool isReady = MoneyBoxController::Get().CanBePurchased();
  piggy->SetTrigger(isReady ? "idle2" : "idle1");
  ShowBadge(*pin, isReady || HasPresent());
}

void MoneyBoxButton::Click() {
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
  MoneyBoxController::Get().ShowWindow(true, WindowPriority::FromClick);
}
