#include "hud/buttons/LeaderBoardButton.h"

#include "app/Ticker.h"
#include "game/level/LevelHelper.h"
#include "game/texts/Localization.h"
#include "hud/buttons/LockedButtonController.h"
#include "hud/buttons/ShowBadge.h"
#include "sound/SoundsManager.h"

COMPONENT(LeaderBoardButton)

void LeaderBoardButton::OnCreate() {
  Ticker::OnTick().Subscribe(this, [this] { ShowBadge(*_pin, _myLockedButton->IsUnlockedOrUnlocking()); });
  LevelHelper::Get().OnCurrencyChanged.Subscribe(this, [this](const Currency& money) {
    if (!waitsForCoins || money.type != CurrencyType::Soft || money < SOFT_COUNT_TO_OPEN_BUTTON) return;
    waitsForCoins = false;
    LockedButtonController::Get().OpenButtonWithAnimation(_myLockedButton->type);
  });
}

void LeaderBoardButton::CheckButtonLock() {
  waitsForCoins = !LevelHelper::Get().CanPay(SOFT_COUNT_TO_OPEN_BUTTON);
  if (waitsForCoins) _myLockedButton->LockButtonByCondition(*this);
}

std::string LeaderBoardButton::GetConditionText() {
  constexpr int kWithSoManyCoins = 1543;
  return Utility::Translate(kWithSoManyCoins, {std::to_string(SOFT_COUNT_TO_OPEN_BUTTON)});
}

void LeaderBoardButton::Click() {
  if (_myLockedButton->TryClick()) SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
}
