// Until the tutorial does it: opens the HUD's buttons as the player reaches them, and hides what has no
// feature yet.
#pragma once
#include "data/neighbours/FeatureStarts.h"
#include "hud/HUDView.h"

class FirstWindows : public Component, public Tutorial {
 public:
  void OnCreate() override;
  void Init() override;

 private:
  void Connect(Element& hud);

  Ref<HUDView> connected;
};
