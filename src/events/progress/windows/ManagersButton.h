// Opens the managers of a progress event, as soon as the first one is hired. A pin tells that the player can
// pay something for one of them.
#pragma once
#include "engine/objects/Scene.h"
#include "hud/buttons/HudConditionButton.h"
#include "hud/buttons/LockedButton.h"

class ManagersButton : public HudConditionButton, public Published<ManagersButton> {
 public:
  void CheckButtonLock() override;
  std::string GetConditionText() override;
  void OnCreate() override;
  void OnClick();

  FIELDS(_myLockedButton, _pin)
  OPERATIONS(OnClick)

 private:
  void OnTick();

  Ref<LockedButton> _myLockedButton;
  Ref<Element> _pin;
  bool waitsForManager = false;
};
