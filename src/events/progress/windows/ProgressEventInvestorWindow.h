#pragma once
#include "advertising/AdButton.h"
#include "engine/ui/Bar.h"
#include "ui/GameWindow.h"

// The event's investor gives tokens for gems or an advertisement, and more of them with each level.
class ProgressEventInvestorWindow : public GameWindow<ProgressEventInvestorWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }

  WindowType windowType() const override { return WindowType::WindowMode; }
  void Hide() override;  // the tokens are seen to arrive

  FIELDS(tittleText, levelText, rewardCountText, currentProgressText, maxText, hardPriceText, tokenImage,
         fillImage, byAdButton)
  OPERATIONS(OnByHardClick, OnInfoClick)

 private:
  void PreInit() override;
  void ShowLevel();
  void OnByHardClick();
  void OnByAdClick();
  void OnInfoClick();

  Ref<Text> tittleText, levelText, rewardCountText, currentProgressText, maxText, hardPriceText;
  Ref<Picture> tokenImage;
  Ref<Bar> fillImage;
  Ref<AdButton> byAdButton;
  int grantedTokens = 0;
};
