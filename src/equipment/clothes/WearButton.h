// Opens the player's outfit. Its badge shows that something can be merged, or is better than what is worn.
#pragma once
#include "hud/buttons/LockedButton.h"

class WearButton : public Component {
 public:
  void Click();
  void OnCreate() override;

  FIELDS(pin, _myLockedButton)
  OPERATIONS(Click)

 private:
  void SetPin();

  Ref<Element> pin;
  Ref<LockedButton> _myLockedButton;
};
