#pragma once
#include "modules/windows_management/WindowModel.h"
#include "season/BattlePassRewardView.h"
#include "season/rules/CurrentBattlePass.h"
#include "shop/slots/ShopBuyButton.h"

class BpBuyPremiumWindowController : public WindowModel<> {
 public:
  void Construct(CurrentBattlePass& current) { season = &current; }
  void OnSetViewComplete() override;
  CurrentBattlePass& Season() const { return *season; }

 private:
  CurrentBattlePass* season = nullptr;
};

struct BpBuyPremiumWindowViewContext : WindowViewContext {
  BattlePassTrack track = BattlePassTrack::Normal;
};

// How the window looks for one of the tracks.
class WindowParameters : public Component {
 public:
  Colour ribbonColor, rewardPanelColor, rewardOutlineColor, rewardBackgroundColor;
  SpriteRef headerBackgroundSprite;
  int titleLocalizedKey = 0;
  bool isMovableBackgroundEnabled = false;
  FIELDS(ribbonColor, rewardPanelColor, rewardOutlineColor, rewardBackgroundColor, headerBackgroundSprite,
         titleLocalizedKey, isMovableBackgroundEnabled)
};

// Sells a track, with all that it would bring.
class BpBuyPremiumWindowView
    : public WindowView<BpBuyPremiumWindowController, BpBuyPremiumWindowViewContext> {
 public:
  FIELDS(graphicParameters, ribbonImage, titleText, headerBackgroundImage, rewardPanelTittleImage,
         descriptionText, movableBackground, trackImage, benefitPanel, benefitText, rewardCard, buyButton)
  OPERATIONS(Buy)

 private:
  void PreInit() override;
  void Buy();

  std::vector<Ref<WindowParameters>> graphicParameters;
  Ref<Picture> ribbonImage, headerBackgroundImage, rewardPanelTittleImage, trackImage;
  Ref<Text> titleText, descriptionText, benefitText;
  Ref<Element> movableBackground, benefitPanel;
  Ref<BattlePassBuyPremiumRewardView> rewardCard;
  Ref<ShopBuyButton> buyButton;
};
