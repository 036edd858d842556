// Opens the level's upgrades. Its badge shows that one can be paid; new players get hints besides.
#pragma once
#include "engine/base/Upward.h"
#include "hud/buttons/LockedButton.h"

// Called each frame: what shows already stays.
struct UpgradeHints : Upward<UpgradeHints> {
  virtual void ShowSoftTutorial(bool /*isShown*/) {}  // offers the next upgrade beside the button
  virtual void ShowArrow(bool /*isShown*/) {}
};

class UpgradeButton : public Component {
 public:
  void Click();
  void OnFrame() override;

  Ref<Element> pin;
  Ref<LockedButton> _myLockedButton;
  FIELDS(pin, _myLockedButton)
  OPERATIONS(Click)

 private:
  static bool CanShowTutorial();
  static bool TutorialPassed();
  static bool NeedsArrow();
};
