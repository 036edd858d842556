#pragma once
#include "engine/animation/Animator.h"

// A tap opens it, the next one closes it. Who listens shows what is in it, and hides that again.
class DropDownMenu : public Component {
 public:
  Event<> OnOpen;
  Event<> OnClose;  // it has folded up

  bool IsOpened() const { return isOpened; }
  void Click();

  FIELDS(_animator)
  OPERATIONS(Click, Closed)

 private:
  void Closed() { OnClose.Raise(); }

  Ref<Animator> _animator;
  bool isOpened = false;
};
