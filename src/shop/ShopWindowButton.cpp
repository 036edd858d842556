#include "shop/ShopWindowButton.h"

#include <algorithm>

#include "app/Ticker.h"
#include "game/base/ServerTime.h"
#include "game/chests/FreeChestWatchUserStorage.h"
#include "game/conditions/SmartActivatorHelper.h"
#include "game/money/PlayerHelper.h"
#include "game/restaurants/RunningLevel.h"
#include "hud/buttons/ShowBadge.h"
#include "shop/ShopController.h"
#include "shop/ShopEventController.h"
#include "shop/window/ShopWindow.h"
#include "sound/SoundsManager.h"

COMPONENT(ShopWindowButton)
COMPONENT(ShopActionSticker)

void ShopWindowButton::OnCreate() {
  Ticker::OnTick().Subscribe(this, [this] { CheckNeedPin(); });
}

void ShopWindowButton::Click() {
  if (!myLockedButton->TryClick()) return;
  ShopWindow::Show();
  SoundsManager::Get().PlayOneShotFX(AudioClips::BUTTON_CLICK);
}

void ShopWindowButton::CheckNeedPin() {
  if (PlayerHelper::Get().IsInited()) ShowBadge(*pin, IsFreeChestWaiting());
}

bool ShopWindowButton::IsFreeChestWaiting() const {
  constexpr int kFreeChestSlot = 7;
  auto* slot = ShopSlotDataStorage::Get().GetObjectByID(kFreeChestSlot);
  if (!slot || !myLockedButton->IsUnlocked()) return false;
  bool isOffered =
      slot->activatorId <= 0 || SmartActivatorHelper::Get().CheckSmartActivator(slot->activatorId);
  if (!isOffered && !LevelIsInEventState::IsInEvent()) return false;
  int taken = FreeChestWatchUserStorage::Get().GetFreeChestFreeTakeTime();
  return taken == 0 || Utility::NeedUpdateDailyTimer(taken);
}

void ShopActionSticker::OnCreate() {
  UpdateView();
  Ticker::OnTick().Subscribe(this, [this] { UpdateView(); });
}

// On the shop's button the badge goes first.
void ShopActionSticker::UpdateView() {
  auto* button = ShopWindowButton::Get();
  auto* event = isHard || !button || !button->IsPinActive() ? ShopEventController::Get().GetEvent() : nullptr;
  bool isShown = event && (!isHard || event->needHardIcon) && std::ranges::any_of(event->slots, [](int id) {
                   return ShopController::Get().CheckSlotActivation(id);
                 });
  canvasGroup->alpha = isShown ? 1 : 0;
  canvasGroup->isTouchable = isShown;
  if (isShown) icon->SetSprite(event->hudIcon);
}

void ShopActionSticker::Click() { ShopWindow::Show(ShopWindow::HardSlotId()); }
