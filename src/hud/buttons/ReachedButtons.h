// Opens the HUD's buttons as the player reaches their restaurants. Those without a feature stay hidden.
#pragma once
#include "engine/objects/Component.h"
#include "game/player/Tutorial.h"

class ReachedButtons : public Component, public Tutorial {
 public:
  void OnCreate() override;
  void Init() override;  // what the player has reached is known
};
