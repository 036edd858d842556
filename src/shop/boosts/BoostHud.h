// The boosts in the HUD: the button that opens their window, in two forms, and the list of those that run.
#pragma once
#include "engine/ui/Text.h"
#include "game/boosts/BoostUserStorage.h"
#include "hud/buttons/LockedButton.h"
#include "ui/DropDownMenu.h"

class ABoostWindowButton : public Component {
 public:
  void Click();
  SHARED_FIELDS(Component, myLockedButton)
  SHARED_OPERATIONS(Component, Click)

 protected:
  Ref<LockedButton> myLockedButton;
};

class OldBoostWindowButton : public ABoostWindowButton {};

// Says how much more the player earns now, and whether that is enough here.
class NewBoostWindowButton : public ABoostWindowButton {
 public:
  void OnEnable() override;
  FIELDS(revenueValueText, upArrow, downArrow, enoughRevenueColor, notEnoughRevenueColor)

 private:
  void OnTick();
  Ref<Text> revenueValueText;
  Ref<Element> upArrow, downArrow;
  Colour enoughRevenueColor, notEnoughRevenueColor;
};

class BoostWindowPanel : public Component {
 public:
  void OnCreate() override;
  FIELDS(oldBoostWindowButton, newBoostWindowButton)

 private:
  void Init();
  Ref<OldBoostWindowButton> oldBoostWindowButton;
  Ref<NewBoostWindowButton> newBoostWindowButton;
};

class BoostTimer : public Component {
 public:
  void SetTimer(int secondsLeft);  // none: it isn't there
  FIELDS(_timer)

 private:
  Ref<Text> _timer;
};

class BoostMenu : public Component {
 public:
  void OnCreate() override;
  FIELDS(_dropDownMenu, _menuGO, _x2BoostTimer, _x5BoostTimer, _x4tTimer, _x2ThreeChestTimer,
         _x5ThreeChestTimer)

 private:
  void SetTimers();
  Ref<DropDownMenu> _dropDownMenu;
  Ref<Element> _menuGO;
  Ref<BoostTimer> _x2BoostTimer, _x5BoostTimer, _x4tTimer, _x2ThreeChestTimer, _x5ThreeChestTimer;
};
