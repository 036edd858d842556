#pragma once
#include "level/people/Worker.h"

// The player's own figure wears the player's outfit, which helps everybody, and this one most.
class PlayerWorker : public Worker {
 public:
  void UpdateWearable() { SetLook(Look()); }  // something was put on or taken off
  ModelInstance Look() const override;

 protected:
  double GetSpeedBonus() const override;
  double GetEquipmentBonusValue() const override;
  bool IsInstantCook() const override;
  double GetRevenueFactor() override;
};
