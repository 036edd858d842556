#pragma once
#include "modules/windows_management/WindowModel.h"
#include "season/BattlePassRewardView.h"
#include "season/rules/BattlePassRewardContext.h"
#include "shop/slots/ShopBuyButton.h"

class BpLastChanceWindowController : public WindowModel<> {
 public:
  void Construct(CurrentBattlePass& season, BattlePassRewardContext& rewards);
  void OnSetViewComplete() override;
  CurrentBattlePass& Season() const { return *season; }

 private:
  void ClaimAll(BattlePassTrack track);

  CurrentBattlePass* season = nullptr;
  BattlePassRewardContext* rewards = nullptr;
};

// The season is over. Offers the tracks that the player doesn't have, with what they would still bring.
class BpLastChanceWindowView : public WindowView<BpLastChanceWindowController> {
 public:
  FIELDS(normalSection, eliteSection, normalRewardsGrid, eliteRewardsGrid, normalPrize, elitePrize,
         normalPassBuyButton, elitePassBuyButton, normalReceivedText, eliteReceivedText, normBenefitPanel,
         eliteBenefitPanel, normalBenefitText, eliteBenefitText)
  OPERATIONS(BuyNormalTrack, BuyEliteTrack)

 private:
  struct Section {
    Element &section, &grid;
    BattlePassRewardView& prize;
    ShopBuyButton& buyButton;
    Element &received, &benefitPanel;
    Text& benefit;
  };
  Section SectionOf(BattlePassTrack track) const;
  void PreInit() override;
  void ShowOffer(BattlePassTrack track);
  void ShowReceived(BattlePassTrack track);
  void Buy(BattlePassTrack track);
  void BuyNormalTrack() { Buy(BattlePassTrack::Normal); }
  void BuyEliteTrack() { Buy(BattlePassTrack::Elite); }

  Ref<Element> normalSection, eliteSection, normalRewardsGrid, eliteRewardsGrid;
  Ref<BattlePassRewardView> normalPrize, elitePrize;
  Ref<ShopBuyButton> normalPassBuyButton, elitePassBuyButton;
  Ref<Element> normalReceivedText, eliteReceivedText, normBenefitPanel, eliteBenefitPanel;
  Ref<Text> normalBenefitText, eliteBenefitText;
};
