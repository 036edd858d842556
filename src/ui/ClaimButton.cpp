#include "ui/ClaimButton.h"

#include "game/money/PlayerHelper.h"
#include "sound/SoundsManager.h"
#include "storage/DBHelper.h"

COMPONENT(ClaimButton)

void ClaimButton::Reset(std::function<void()> onClicked, const std::string& count, const SpriteRef& look) {
  _onClicked = std::move(onClicked);
  _isInteractable = true;
  _claimText->Owner().SetActive(count.empty());
  _tokenGroup->SetActive(!count.empty());
  _tokenGroup->alpha = 1;
  _tokenCount->SetText(count);
  _lockIconGroup->SetActive(false);
  _background->SetSprite(look);
}

void ClaimButton::Init(std::function<void()> onClicked) { Reset(std::move(onClicked), "", activeSprite); }

void ClaimButton::InitWithCount(std::function<void()> onClicked, int neededCount) {
  Reset(std::move(onClicked), std::to_string(neededCount), activeSprite);
}

void ClaimButton::InitWithTokens(std::function<void()> onClicked, CurrencyType type, int neededCount) {
  auto pay = [=, take = std::move(onClicked)] {
    DBHelper::AllOrNothing([&] {
      if (PlayerHelper::Get().TryBuy(type, neededCount) && take) take();
    });
  };
  auto* balance = PlayerHelper::Get().GetMyMoney(type);
  Reset(pay, (balance ? balance->ToString() : "0") + "/" + std::to_string(neededCount), paidSprite);
}

void ClaimButton::SetInactiveState(bool withLockIcon, bool showAsActive) {
  _isInteractable = false;
  _lockIconGroup->SetActive(withLockIcon);
  if (showAsActive) return;
  _background->SetSprite(inactiveSprite);
  _tokenGroup->alpha = .5f;
}

void ClaimButton::Click() {
  if (_isInteractable) SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
  auto action = _isInteractable ? _onClicked : _onClickedWhenNotInteractive;  // which may set another
  if (action) action();
}
