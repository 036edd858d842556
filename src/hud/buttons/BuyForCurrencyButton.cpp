#include "hud/buttons/BuyForCurrencyButton.h"

#include "game/money/CurrencyStorage.h"
#include "game/money/PlayerHelper.h"
#include "game/texts/Localization.h"
#include "hud/buttons/LockedButtonController.h"
#include "sound/SoundsManager.h"

COMPONENT(BuyForCurrencyButton)

void BuyForCurrencyButton::OnCreate() {
  btn->clicked.Subscribe(this, [] {
    SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
    SoundsManager::Get().PlayOneShotUI(AudioClips::BUY);
  });
}

static std::string PriceText(CurrencyType type, double price) {
  constexpr int kFree = 156;
  if (price == 0) return Utility::Translate(kFree);
  bool isPlain = type == CurrencyType::Hard || type == CurrencyType::EventToken;
  return isPlain ? Currency(type, price).ToString() : Currency::ToString(price, 0);
}

void BuyForCurrencyButton::Init(CurrencyType type, double currencyCount, int accumulatedCount,
                                SpriteRef accumulatedSprite) {
  isInactive = false;
  _type = type;
  _currencyCount = currencyCount;
  _accumulatedCount = accumulatedCount;
  bool isAccumulated = accumulatedCount > 0;
  currencyIcon->SetSprite(isAccumulated ? accumulatedSprite : CurrencyStorage::Get().GetSpriteByType(type));
  currencyIcon->material = Material::Plain;
  currencyIcon->Owner().SetActive(isAccumulated || currencyCount != 0);
  count->SetText(isAccumulated ? std::to_string(accumulatedCount) + "/1" : PriceText(type, currencyCount));
}

void BuyForCurrencyButton::SetActiveState() {
  bool isForGems = _type == CurrencyType::Hard && _currencyCount > 0 && _accumulatedCount == 0;
  if (isForGems && !PlayerHelper::Get().CanBuy(_type, _currencyCount) &&
      !LockedButtonController::Get().IsButtonsUnlocked(TutorialUnlockButtonType::ShopButton)) {
    return SetInactiveState(false);
  }
  isInactive = false;
  bool isForCoins = _type == CurrencyType::Soft || _currencyCount == 0 || _accumulatedCount > 0;
  btn->SetInteractable(true);
  button->SetSprite(isForCoins || !hardSprite ? defaultSprite : hardSprite);
}

void BuyForCurrencyButton::SetInactiveState(bool withGrayScale) {
  isInactive = true;
  btn->SetInteractable(withGrayScale);
  if (withGrayScale) currencyIcon->material = Material::Grey;
  button->SetSprite(inactiveSprite);
}

void BuyForCurrencyButton::SetMaxState() {
  btn->SetInteractable(false);
  currencyIcon->Owner().SetActive(false);
  count->SetText("MAX");
  button->SetSprite(maxStateSprite ? maxStateSprite : inactiveSprite);
}
