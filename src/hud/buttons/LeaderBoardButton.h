// The way to the ranking, which opens with the player's first thousand coins. No view of the HUD has it as
// long as there is nothing behind it.
#pragma once
#include "engine/ui/Element.h"
#include "hud/buttons/HudConditionButton.h"
#include "hud/buttons/LockedButton.h"

class LeaderBoardButton : public HudConditionButton {
 public:
  void CheckButtonLock() override;
  std::string GetConditionText() override;
  void OnCreate() override;

  FIELDS(_myLockedButton, _pin)
  OPERATIONS(Click)

 private:
  static constexpr int SOFT_COUNT_TO_OPEN_BUTTON = 1000;
  void Click();

  Ref<LockedButton> _myLockedButton;
  Ref<Element> _pin;
  bool waitsForCoins = false;
};
