// Opens the gift basket. Its badge says that a gift can be taken; while all pause, it sleeps. Once the basket
// is over it leaves the HUD.
#pragma once
#include "engine/objects/Scene.h"
#include "hud/buttons/LockedButton.h"

class ThreeDaysRewardWidget : public Component, public Published<ThreeDaysRewardWidget> {
 public:
  void OnCreate() override;
  void CheckPin();

  FIELDS(pin, allInCooldown, _myLockedButton)
  OPERATIONS(Click)

 private:
  void Tick();
  void Click();

  Ref<Element> pin, allInCooldown;
  Ref<LockedButton> _myLockedButton;
};
