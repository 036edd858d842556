#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/Element.h"

// Leads to the money box that grows. Its badge says that the box can be opened, or that a present waits
// there.
class MoneyBoxButton : public Component {
 public:
  void OnCreate() override;

  FIELDS(pin, piggy)
  OPERATIONS(Click)

 private:
  void Refresh();
  void Click();

  Ref<Element> pin;
  Ref<Animator> piggy;
};
