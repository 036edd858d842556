// The base of buttons that open when something has happened, such as a first manager hired.
#pragma once
#include "engine/objects/SceneObject.h"

class HudConditionButton : public Component {
 public:
  virtual void CheckButtonLock() = 0;  // the view shows another level
  virtual std::string GetConditionText() = 0;
};
