// Opens the player's relics. Its badge shows that one, or a uniform, can be bought; once he has followed it,
// it stays away until the next day.
#pragma once
#include "hud/buttons/LockedButton.h"

class RelicWindowButton : public Component {
 public:
  static void ResetOpenedTime();  // the badge may show today

  void Click();
  void OnCreate() override;

  FIELDS(_pin, _myLockedButton)
  OPERATIONS(Click)

 private:
  void CheckNeedPin();

  Ref<Element> _pin;
  Ref<LockedButton> _myLockedButton;
};
