// Gives the trigger TextChanged whenever a text has become another.
#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/Text.h"

class TextChangeAnimation : public Component {
 public:
  void OnEnable() override { StartRoutine(Watch()); }

  Ref<Element> animator;
  Ref<Text> text;
  FIELDS(animator, text)

 private:
  Routine<> Watch();
};
