#pragma once
#include "level/people/Worker.h"

struct EquipmentUserDataElement;

// The player's own figure wears the player's outfit, which helps everybody, and this one most.
class PlayerWorker : public Worker {
 public:
  void UpdateWearable() { SetLook(Look()); }  // something was put on or taken off
  // What these garments put into the slots of a cook's model. Decorations are not seen.
  static ModelSlots Clothes(const std::vector<EquipmentUserDataElement*>& worn);
  ModelInstance Look() const override;

 protected:
  double GetSpeedBonus() const override;
  double GetEquipmentBonusValue() const override;
  bool IsInstantCook() const override;
  double GetRevenueFactor() override;
};
