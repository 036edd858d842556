#pragma once
#include "advertising/AdButton.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Text.h"
#include "game/rewards/WithheldMoney.h"
#include "ui/GameWindow.h"

// What the restaurant earned while the player was away. It is his when the window opens; as long as that is
// open he can have it doubled for an advertisement or tripled for hard currency, one of both and once.
class AFKWindow : public GameWindow<AFKWindow> {
 public:
  static void Show(int offlineTime, int maxAfkTime, double revenue, WindowPriority priority);

  WindowType windowType() const override { return WindowType::WindowMode; }
  void Hide() override;  // now the money is seen to arrive

  FIELDS(count, time, progress, _collectCoinAnimationStartPoint, adButton, adButtonDefault, _x2x3GO,
         _x3PriceText, exitAfterX2Button)
  OPERATIONS(OnX3ButtonClick)

 private:
  void PreInit() override;
  void OnX3ButtonClick();
  void OnAdsClick();
  void ReserveSoft(double amount);

  Ref<Text> count, time, _x3PriceText;
  Ref<Bar> progress;
  Ref<Element> _collectCoinAnimationStartPoint;
  Ref<AdButton> adButton, adButtonDefault;
  Ref<Element> _x2x3GO, exitAfterX2Button;
  double _revenue = 0;
  WithheldMoney withheld;
  int _offlineTime = 0, _maxAfkTime = 0;
};
