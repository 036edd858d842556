#include "shop/offers/HudOfferWidget.h"

#include <algorithm>

#include "engine/ui/Templates.h"
#include "game/base/SettingsStorage.h"
#include "game/texts/Localization.h"
#include "hud/buttons/ShowBadge.h"
#include "shop/offers/ShopOfferController.h"
#include "sound/SoundsManager.h"
#include "ui/LocaliztionLabel.h"

COMPONENT(OfferButton)
COMPONENT(HudOfferWidget)

static constexpr int kWelcomeKit = 3;  // the offer with the badge

void OfferButton::Init(const ShopOfferData& data, bool withPin) {
  if (!_data || _data->hudIcon != data.hudIcon) icon->SetSprite(data.hudIcon);
  _name->SetText(Utility::Translate(data.title));
  _data = &data;
  ShowBadge(*_pin, withPin);
}

void OfferButton::Click() {
  SoundsManager::Get().PlayOneShotUI(AudioClips::BUTTON_CLICK);
  ShopOfferController::ShowOfferWindow(*_data, true);
}

void HudOfferWidget::OnCreate() {
  ShopOfferController::Get().OnActiveOffersChanged.Subscribe(this, [this] { InitButtons(); });
  LocaliztionLabel::switchLang().Subscribe(this, [this] { InitButtons(); });
  InitButtons();
}

void HudOfferWidget::InitButtons() {
  auto offers = ShopOfferController::Get().GetActiveOffers();
  std::ranges::sort(offers, {}, [](auto* offer) { return std::pair(-offer->bannerPriority, offer->id); });
  size_t most = SettingsStorage::Get().IsInited() ? size_t(SettingsStorage::Get().GetMaxBannerCount()) : 0;
  if (offers.size() > most) offers.resize(most);

  auto& buttons = placeHolder->Children();
  while (buttons.size() < offers.size() && Templates::Get().Create(offerButtonTemplate, *placeHolder)) {
  }
  for (size_t i = 0; i < buttons.size(); ++i) {
    buttons[i]->SetActive(i < offers.size());
    if (i < offers.size()) buttons[i]->Find<OfferButton>()->Init(*offers[i], offers[i]->id == kWelcomeKit);
  }
}
