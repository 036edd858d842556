#pragma once
#include "advertising/AdButton.h"
#include "modules/windows_management/WindowModel.h"
#include "season/rules/BattlePassProgressContext.h"

class BpBuyPointWindowController : public WindowModel<> {
 public:
  void Construct(CurrentBattlePass& season, BattlePassProgressContext& progress);
  void OnSetViewComplete() override;
  CurrentBattlePass& Season() const { return *season; }
  BattlePassProgressContext& Progress() const { return *progress; }

 private:
  CurrentBattlePass* season = nullptr;
  BattlePassProgressContext* progress = nullptr;
};

// Gives points for a video, now and then, or for gems. They fly to the season's window.
class BpBuyPointWindowView : public WindowView<BpBuyPointWindowController> {
 public:
  FIELDS(adButton, byHardPointsText, byAdPointsText, byHardPriceText, adLimitTexts, adCooldownPanelLimitText,
         adCooldownText, dailyCooldownText, adCooldownPanel, dailyCooldownPanel, pointsForAdIconTransform,
         pointsForHardIconTransform)
  OPERATIONS(BuyForHard)

 private:
  void PreInit() override;
  void ShowAds();
  void BuyForHard();
  void Leave(const Element& from, int points);

  Ref<AdButton> adButton;
  Ref<Text> byHardPointsText, byAdPointsText, byHardPriceText, adLimitTexts, adCooldownPanelLimitText,
      adCooldownText, dailyCooldownText;
  Ref<Element> adCooldownPanel, dailyCooldownPanel, pointsForAdIconTransform, pointsForHardIconTransform;
};
