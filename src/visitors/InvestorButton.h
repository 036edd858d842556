// While an investor waits, leads to what he offers.
#pragma once
#include "hud/HudAdButton.h"

class InvestorButton : public Component {
 public:
  void OnCreate() override;
  void OnClick();

  Ref<HudAdButton> _hudAdButton;
  Ref<Picture> _adWaitFillRing, icon;
  FIELDS(_hudAdButton, _adWaitFillRing, icon)
  OPERATIONS(OnClick)

 private:
  void Refresh();
};
