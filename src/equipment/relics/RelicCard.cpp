#include "equipment/relics/RelicCard.h"

#include "equipment/relics/CardShowWindow.h"
#include "equipment/relics/RelicWindow.h"
#include "game/player/PlayerUserStorage.h"
#include "game/relics/RelicHelper.h"
#include "game/relics/Relics.h"
#include "game/texts/Localization.h"
#include "hud/buttons/ShowBadge.h"

COMPONENT(RelicCard)

void RelicCard::Init(const RelicData& relic) {
  _data = &relic;
  for (auto& image : {closedStateImage, lvlStateImage, maxLvlStateImage}) image->SetSprite(relic.icon);
  ElementOf(*buyButton).isTouchable = false;  // it is sold in its own window
  Reinit();
}

void RelicCard::Reinit() {
  constexpr int kLevel = 2;
  int level = RelicHelper::GetLevel(*_data);
  bool isTop = level == _data->maxLvl;
  closedState->SetActive(level == 0);
  lvlState->SetActive(level > 0 && !isTop);
  maxLvlState->SetActive(isTop);
  for (auto& text : {levelText, levelTextMaxLvl})
    text->SetText(Utility::Translate(kLevel, {std::to_string(level)}));
  ShowPrice();
  SetPin();
}

void RelicCard::ShowPrice() {
  bool isSold =
      _showPin && RelicHelper::GetLevel(*_data) == 0 && RelicLessons::Get().NeedShowRelicFooter(_data);
  buyButton->Owner().SetActive(isSold);
  if (!isSold) return;
  buyButton->Init(CurrencyType::Hard, _data->unlockPrice);
  buyButton->SetActiveState();
}

void RelicCard::SetPin() {
  bool canBuy = RelicHelper::CanBuyUpgrade(*_data);
  bool hasPin = _showPin || PlayerUserStorage::Get().RelicsAreAlternative();
  ShowBadge(*_buyButtonPin, canBuy);
  ShowBadge(*_pinAnimator, canBuy && hasPin && !closedState->IsActive());
}

void RelicCard::OpenCardShowWindow() {
  if (CardShowWindow::IsOpenOrLoading()) return;
  CardShowWindow::ShowAsync(WindowPriority::FromClick, *_data).Forget();
  if (auto* window = RelicWindow::Get()) window->CardClicked(*_data);
}
