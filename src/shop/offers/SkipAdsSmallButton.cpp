#include "shop/offers/SkipAdsSmallButton.h"

#include "game/player/PlayerUserStorage.h"
#include "hud/buttons/LockedButtonController.h"
#include "shop/SubscriptionController.h"
#include "shop/offers/PlainOfferWindows.h"
#include "shop/subscription/SubscriptionWindow.h"

COMPONENT(SkipAdsSmallButton)

void SkipAdsSmallButton::OnCreate() {
  _isTickets = PlayerUserStorage::Get().IsTicketsAvailable();
  _background->SetSprite(_isTickets ? _tickets : _adSkip);
  _ticketsText->Owner().SetActive(_isTickets);
  _noAdsText->Owner().SetActive(!_isTickets);
  auto* window = Owner().FindAbove<BaseWindow>();
  if (!window) return;
  window->OnPreInit.Subscribe(this, [this] { SetEnableState(); });
  window->OnBecomeTopWindowAgainEvent.Subscribe(this, [this] { SetEnableState(); });
}

void SkipAdsSmallButton::SetEnableState() {
  auto& buttons = LockedButtonController::Get();
  bool isWanted = _isTickets ? buttons.IsButtonsUnlocked(TutorialUnlockButtonType::Prem) &&
                                   SubscriptionController::Get().IsOnSale()
                             : !PlayerUserStorage::Get().IsAdSkipped();
  Owner().SetActive(isWanted && buttons.IsButtonsUnlocked(TutorialUnlockButtonType::ShopButton));
}

void SkipAdsSmallButton::OnClick() {
  constexpr int kNoMoreVideos = 2;
  if (_isTickets) return SubscriptionWindow::ShowAsync(WindowPriority::FromClick).Forget();
  auto* offer = ShopOfferStorage::Get().GetObjectByID(kNoMoreVideos);
  if (offer) AdSkipOfferWindow::Show(*offer, true, WindowPriority::FromClick).Forget();
}
