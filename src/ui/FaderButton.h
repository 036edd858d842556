// The dark ground behind a window: a tap closes the window if the back key may do that too.
#pragma once
#include "engine/objects/Component.h"

class FaderButton : public Component {
 public:
  void OnCreate() override;
  void OnEnable() override;
};
