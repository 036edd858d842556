#pragma once
#include "level/people/Worker.h"

// The player's own figure. The player's outfit helps everybody, and this one most.
class PlayerWorker : public Worker {
 protected:
  double GetSpeedBonus() const override;
  double GetEquipmentBonusValue() const override;
  bool IsInstantCook() const override;
  double GetRevenueFactor() override;
};
