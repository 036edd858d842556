#pragma once
#include "hud/buttons/LockedButton.h"

// Leads to the subscription; its badge says that presents wait, or that today the player hasn't looked yet.
// Hidden from players for whom there is none.
class SubscriptionWindowButton : public Component {
 public:
  void OnCreate() override;

  FIELDS(pin, _myLockedButton)
  OPERATIONS(Click)

 private:
  void Click();
  void Refresh();

  Ref<Element> pin;
  Ref<LockedButton> _myLockedButton;
};
