#include "season/BpBuyPremiumWindowView.h"

#include "game/shop/ShopSlotDataStorage.h"
#include "game/texts/Localization.h"
#include "season/ShowPrizes.h"
#include "shop/ShopController.h"

COMPONENT(WindowParameters)
COMPONENT(BpBuyPremiumWindowView)

void BpBuyPremiumWindowController::OnSetViewComplete() {
  season->OnBattlePassFinished.Subscribe(&Disposable, [this](int) { Release(); });
  season->OnTrackPurchased.Subscribe(&Disposable, [this](auto) { Release(); });
}

void BpBuyPremiumWindowView::PreInit() {
  constexpr int BENEFIT_LOCALIZATION_KEY = 2214;
  WindowView::PreInit();
  auto pass = Model->Season().Config();
  bool isNormal = Context.track == BattlePassTrack::Normal;
  auto& look = *graphicParameters.at(
      size_t(isNormal ? pass->normPremiumWindowParameterId : pass->elitePremiumWindowParameterId));
  ribbonImage->tint = look.ribbonColor;
  rewardPanelTittleImage->tint = look.rewardPanelColor;
  headerBackgroundImage->SetSprite(look.headerBackgroundSprite);
  titleText->SetText(Utility::Translate(look.titleLocalizedKey));
  movableBackground->SetActive(look.isMovableBackgroundEnabled);

  auto& slot = *ShopSlotDataStorage::Get().GetObjectByID(pass->SlotOf(Context.track));
  buyButton->Init(slot);
  trackImage->SetSprite(slot.icon);
  descriptionText->SetText(Utility::Translate(slot.description));
  benefitPanel->SetActive(slot.benefitValue > 0);
  benefitText->SetText(Utility::Translate(BENEFIT_LOCALIZATION_KEY, {std::to_string(slot.benefitValue)}));

  std::vector<RewardRef> prizes;
  for (int level = 1; level <= pass->LastLevel(); ++level)
    prizes.push_back(Model->Season().GetReward(Context.track, level));
  for (auto* card : ShowPrizes(*rewardCard, prizes))
    card->InitBackground(look.rewardOutlineColor, look.rewardBackgroundColor);
}

void BpBuyPremiumWindowView::Buy() {
  int slot = Model->Season().Config()->SlotOf(Context.track);
  ShopController::Get().BuyShopItem(*ShopSlotDataStorage::Get().GetObjectByID(slot), {}, "");
}
