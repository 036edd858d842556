// Opens the HUD's buttons that have no lesson as the player reaches their restaurants.
#pragma once
#include "engine/objects/Component.h"

class ReachedButtons : public Component {
 public:
  void OnCreate() override;
};
