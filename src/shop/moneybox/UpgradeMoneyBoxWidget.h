#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/Element.h"
#include "game/shop/MoneyBoxes.h"

// The money box above the level's upgrades.
class UpgradeMoneyBoxWidget : public Component {
 public:
  void OpenClick();
  void OnCreate() override;
  void Hide() { animator->SetTrigger("Hide"); }

  FIELDS(animator)
  OPERATIONS(OpenClick)

 private:
  Ref<Animator> animator;
};

class UpgradeMoneyBoxes : public UpgradeMoneyBox, public MoneyBoxWindows {
 public:
  void ShowIn(Element& container) override;
  void Hide() override;
  bool IsActive() override { return bool(widget); }
  void ShowMoneyBox() override;

 private:
  Ref<UpgradeMoneyBoxWidget> widget;
};
