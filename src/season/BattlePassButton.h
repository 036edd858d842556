#pragma once
#include "hud/buttons/LockedButton.h"

// Leads from the HUD to the season, as long as one runs: its time left, and a badge when a prize waits.
class BattlePassButton : public Component {
 public:
  void OnCreate() override;
  FIELDS(timerText, pin, myLockedButton)
  OPERATIONS(Click)

 private:
  void Refresh();
  void Click();

  Ref<Text> timerText;
  Ref<Element> pin;
  Ref<LockedButton> myLockedButton;
};
