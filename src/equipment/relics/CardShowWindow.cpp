#include "equipment/relics/CardShowWindow.h"

#include "engine/input/Touchable.h"
#include "equipment/relics/RelicWindow.h"
#include "game/money/PlayerHelper.h"
#include "game/relics/RelicHelper.h"
#include "game/relics/Relics.h"
#include "game/texts/Localization.h"
#include "hud/buttons/ShowBadge.h"

COMPONENT(CardShowWindow)

Task<> CardShowWindow::ShowAsync(WindowPriority priority, const RelicData& relic) {
  co_await Open(priority, [&](auto& window) { window._data = &relic; });
}

void CardShowWindow::PreInit() {
  GameWindow::PreInit();
  auto* relics = RelicWindow::Get();
  if (!relics || relics->IsHiding()) return Hide();
  card->Init(*_data);
  title->SetText(Utility::Translate(_data->name));
  fullDescription->SetText(Utility::Translate(_data->fullDescription));
  description->SetText(Utility::Translate(_data->description));
  Reinit();
}

void CardShowWindow::Reinit() {
  constexpr int kGet = 283, kUpgrade = 9000;
  int level = RelicHelper::GetLevel(*_data);
  bool isTop = level == _data->maxLvl;
  double price = RelicHelper::GetLevelPrice(*_data);
  value->SetText(RelicHelper::GetRelicValueTextWithNextLevel(*_data));
  card->Reinit();
  buttonText->SetText(Utility::Translate(level == 0 ? kGet : kUpgrade));
  buttonText->Owner().SetActive(price > 0 || isTop);  // "Free" says it all
  buyObject->SetActive(level > 0 || RelicLessons::Get().NeedShowRelicFooter());
  description->Owner().SetActive(!isTop);
  ShowBadge(*_pin, !isTop && PlayerHelper::Get().CanBuy(CurrencyType::Hard, price));
  if (isTop) return button->SetMaxState();
  button->Init(CurrencyType::Hard, price);
  button->SetActiveState();
}

void CardShowWindow::OnBuyButtonClick() {
  bool isPresent = RelicHelper::GetLevelPrice(*_data) == 0;
  if (!RelicHelper::TryBuyLevel(*_data)) return;
  if (isPresent) Touchable::Of(BuyButton()).Rest();  // the next level costs gems
  if (RelicHelper::GetLevel(*_data) == _data->maxLvl) {
    card->SetMaxStateAnimation();
  } else {
    card->SetUpgradeStateAnimation();
  }
  Reinit();
  if (auto* relics = RelicWindow::Get()) relics->ReInitCards();
}

void CardShowWindow::Hide() {
  if (auto* relics = RelicWindow::Get()) relics->Reinit();
  GameWindow::Hide();
}

void CardShowWindow::OnBecomeTopWindowAgain() {
  GameWindow::OnBecomeTopWindowAgain();
  Reinit();
  if (auto* relics = RelicWindow::Get()) relics->ReInitCards();
}
