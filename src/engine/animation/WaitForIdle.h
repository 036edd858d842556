#pragma once
#include "engine/animation/Animator.h"

// Lets equal figures begin to idle at different moments, so that they don't move in step.
class WaitForIdle : public Component {
 public:
  Ref<Animator> animator;
  FIELDS(animator)

  void OnEnable() override;  // an animator forgets what it played when it is hidden

 private:
  Routine<> StartIdle();
};
