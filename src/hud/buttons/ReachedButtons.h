// Opens the HUD's buttons as the player reaches their restaurants. Those without a feature stay hidden.
#pragma once
#include "engine/objects/Component.h"

class ReachedButtons : public Component {
 public:
  void OnCreate() override;
};
