// Opens the login calendar. Its badge says that today's gift waits there.
#pragma once
#include "engine/objects/Scene.h"
#include "hud/buttons/LockedButton.h"

class MarathonButton : public Component, public Published<MarathonButton> {
 public:
  void OnCreate() override;
  void UpdateAfterClose() { Tick(); }

  FIELDS(pin, myLockedButton)
  OPERATIONS(Click)

 private:
  void Tick();
  void Click();

  Ref<Element> pin;
  Ref<LockedButton> myLockedButton;
};
