#include "level/people/PlayerWorker.h"

#include "rules/EquipmentHelper.h"

COMPONENT(PlayerWorker)

using enum EquipmentBonusTypes;
using EquipmentHelper::GetWornBonus;

double PlayerWorker::GetSpeedBonus() const { return Worker::GetSpeedBonus() + GetWornBonus(PlayerSpeedup); }
double PlayerWorker::GetEquipmentBonusValue() const {
  return Worker::GetEquipmentBonusValue() + GetWornBonus(PlayerCookingSpeedup);
}
bool PlayerWorker::IsInstantCook() const { return IsLucky(InstantlyCookingChance); }
double PlayerWorker::GetRevenueFactor() {
  double factor = Worker::GetRevenueFactor() + GetWornBonus(AdditionalCommission);
  return IsLucky(PerfectDishPlayerChance) ? factor + MakePerfect() : factor;
}
