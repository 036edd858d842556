#include "season/BpLastChanceWindowView.h"

#include "game/shop/ShopSlotDataStorage.h"
#include "game/texts/Localization.h"
#include "season/ShowPrizes.h"
#include "shop/ShopController.h"

COMPONENT(BpLastChanceWindowView)

using enum BattlePassTrack;

void BpLastChanceWindowController::Construct(CurrentBattlePass& current, BattlePassRewardContext& context) {
  season = &current;
  rewards = &context;
}
void BpLastChanceWindowController::OnSetViewComplete() {
  season->OnTrackPurchased.Subscribe(&Disposable, [this](auto track) { ClaimAll(track); });
}
void BpLastChanceWindowController::ClaimAll(BattlePassTrack track) {
  for (int level = 1; level <= season->Record()->currentLevel; ++level) rewards->Reward(track, level);
}

BpLastChanceWindowView::Section BpLastChanceWindowView::SectionOf(BattlePassTrack track) const {
  if (track == Normal)
    return {*normalSection,      *normalRewardsGrid, *normalPrize,      *normalPassBuyButton,
            *normalReceivedText, *normBenefitPanel,  *normalBenefitText};
  return {*eliteSection,      *eliteRewardsGrid,  *elitePrize,      *elitePassBuyButton,
          *eliteReceivedText, *eliteBenefitPanel, *eliteBenefitText};
}

void BpLastChanceWindowView::PreInit() {
  WindowView::PreInit();
  for (auto track : {Normal, Elite}) ShowOffer(track);
  Model->Season().OnTrackPurchased.Subscribe(this, [this](auto track) { ShowReceived(track); });
}

void BpLastChanceWindowView::ShowOffer(BattlePassTrack track) {
  constexpr int BENEFIT_LOCALIZATION_KEY = 2214, kAcrossWhenAlone = 4;
  auto view = SectionOf(track);
  auto& season = Model->Season();
  bool isOffered = !season.Record()->Has(track);
  view.section.SetActive(isOffered);
  if (!isOffered) {
    SectionOf(track == Normal ? Elite : Normal).grid.ChangeLayout().across = kAcrossWhenAlone;
    return;
  }
  auto& slot = *ShopSlotDataStorage::Get().GetObjectByID(season.Config()->SlotOf(track));
  view.buyButton.Init(slot);
  view.benefitPanel.SetActive(slot.benefitValue > 0);
  view.benefit.SetText(Utility::Translate(BENEFIT_LOCALIZATION_KEY, {std::to_string(slot.benefitValue)}));
  std::vector<RewardRef> prizes;
  for (int level = 1; level <= season.Record()->currentLevel; ++level)
    prizes.push_back(season.GetReward(track, level));
  for (auto* prize : ShowPrizes(view.prize, prizes)) {
    prize->SetState(true, true, false);
    prize->Play("open");
    prize->clicked.Subscribe(this, [prize] { prize->ShowInfo(); });
  }
}

void BpLastChanceWindowView::ShowReceived(BattlePassTrack track) {
  auto view = SectionOf(track);
  view.buyButton.Owner().SetActive(false);
  view.received.SetActive(true);
  std::vector<BattlePassRewardView*> prizes;
  view.grid.CollectBelow(prizes);
  for (auto* prize : prizes) {
    prize->SetState(true, false, true);
    prize->Play("claimed");
  }
}

void BpLastChanceWindowView::Buy(BattlePassTrack track) {
  int slot = Model->Season().Config()->SlotOf(track);
  ShopController::Get().BuyShopItem(*ShopSlotDataStorage::Get().GetObjectByID(slot), {}, "");
}
