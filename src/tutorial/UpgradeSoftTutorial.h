// Offers the next upgrade of the level beside the dock, so that new players needn't look for it.
#pragma once
#include "engine/animation/Animator.h"
#include "engine/objects/Scene.h"
#include "upgrades/UpgradeRow.h"

class UpgradeSoftTutorial : public Component, public Published<UpgradeSoftTutorial> {
 public:
  void Show();  // as long as there is an upgrade that the player can pay
  void Hide();

  void OnCreate() override;

  FIELDS(_upgradeRow, _canvasGroup)

 private:
  void UpgradeClicked();
  Routine<> WaitShow();

  Ref<UpgradeRow> _upgradeRow;
  Ref<Element> _canvasGroup;
  const UpgradeData* _currentUpgradeData = nullptr;
  double _lastBuyTime = -1e9;
};
