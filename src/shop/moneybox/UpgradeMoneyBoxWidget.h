#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/Element.h"

// The money box above the level's upgrades: each upgrade drops gems into it.
class UpgradeMoneyBoxWidget : public Component {
 public:
  static UpgradeMoneyBoxWidget* ShowIn(Element& container);  // null: it isn't on sale
  void OpenClick();
  void OnCreate() override;
  void Hide() { animator->SetTrigger("Hide"); }

  FIELDS(animator)
  OPERATIONS(OpenClick)

 private:
  Ref<Animator> animator;
};
