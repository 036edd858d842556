#pragma once
#include "advertising/AdButton.h"
#include "engine/ui/Bar.h"
#include "game/visitors/InvestorDataStorage.h"
#include "ui/GameWindow.h"

struct SecondaryEventScheduleData;

// The investor pays for an advertisement, and after several of them gives a big present.
class InvestorWindow : public GameWindow<InvestorWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority);

  WindowType windowType() const override { return WindowType::WindowMode; }
  void OnHide() override;

  FIELDS(_icon, _reward, _rewardProgress, _watchCount, _rewardIcon, _rewardCount, _adButton,
         secondaryEventTokenBubbleGo, secondaryEventTokenCount, secondaryEventTokenIcon)

 private:
  void PreInit() override;
  void ShowEventTokens();
  void AdReward();
  void CountAdvertisement();
  void GiveReward();

  Ref<Element> _icon;  // from where the coins fly
  Ref<Text> _reward, _watchCount, _rewardCount;
  Ref<Bar> _rewardProgress;
  Ref<Picture> _rewardIcon;
  Ref<AdButton> _adButton;
  Ref<Element> secondaryEventTokenBubbleGo;
  Ref<Text> secondaryEventTokenCount;
  Ref<Picture> secondaryEventTokenIcon;

  InvestorData _investorData;
  double _revenue = 0;
  bool AdWatched = false;
};
