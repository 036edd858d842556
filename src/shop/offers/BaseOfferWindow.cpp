#include "shop/offers/BaseOfferWindow.h"

#include "app/Ticker.h"
#include "game/shop/ShopSlotUserDataStorage.h"
#include "game/texts/Localization.h"
#include "shop/ShopController.h"
#include "shop/offers/ShopOfferController.h"
#include "sound/SoundsManager.h"

void BaseOfferWindow::PreInit() {
  BaseWindow::PreInit();
  shopSlotData = ShopSlotDataStorage::Get().GetObjectByID(shopOfferData->shopSlotId);
  // Its event may have ended while it waited for its turn.
  if (!ShopController::CanBeGranted(*shopSlotData)) return Hide();
  buyButton->Init(*shopSlotData);
  if (HasPopupSound()) SoundsManager::Get().PlayOneShotUI(AudioClips::OFFER_POPUP_APPEAR);
  if (shopSlotData->lifetime <= 0) return;
  lifeTimeTimerGO->SetActive(true);
  Ticker::OnTick().Subscribe(this, [this] { TickLifetime(); });
  TickLifetime();
}

void BaseOfferWindow::TickLifetime() {
  auto& record = *ShopSlotUserDataStorage::Get().GetDataOrCreateNew(shopSlotData->id, true);
  int left = record.SecondsLeft(shopSlotData->lifetime);
  lifeTimeTimer->SetText(Utility::GetLocalizeTime(left));
  if (left == 0) buyButton->SetInactiveState(false);
}

void BaseOfferWindow::OnBuyClick() {
  if (buyButton->IsInactive()) return;
  ShopController::Get().BuyShopItem(*shopSlotData, [window = Ref(this)] {
    if (window) window->OnRewardAction();
  });
}

void BaseOfferWindow::Hide() {
  ShopOfferController::Get().Reinit();
  BaseWindow::Hide();
}
