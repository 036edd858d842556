// Lets a thing or a person of the level move when it is tapped.
#pragma once
#include "engine/animation/Animator.h"

class TapToAnimate : public Component {
 public:
  std::string triggerName = "Click";

  void OnCreate() override;
  void OnClick();
  void OnClickWithoutSound() { Animator::Of(Owner()).SetTrigger(triggerName); }
};
