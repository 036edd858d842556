#include "level/people/PlayerWorker.h"

#include "engine/content/Content.h"
#include "engine/render/ModelReference.h"
#include "game/clothes/EquipmentHelper.h"

COMPONENT(PlayerWorker)

using enum EquipmentBonusTypes;
using EquipmentHelper::GetWornBonus;

ModelSlots PlayerWorker::Clothes(const std::vector<EquipmentUserDataElement*>& worn) {
  static const std::map<int, std::string> kSlots{{1, "hat"}, {2, "front"}, {3, "held"}};
  ModelSlots look;
  for (auto* item : worn) {
    auto slot = kSlots.find(EquipmentHelper::GetClotheIndex(item->id));
    if (slot == kSlots.end()) continue;
    auto garment = Content::Get().Load<ModelReference>(EquipmentHelper::GetEquipmentPrefab(*item));
    if (garment) look[slot->second] = garment->model;
  }
  return look;
}

ModelInstance PlayerWorker::Look() const {
  return ModelLibrary::Get().Make("chef.crowd", Clothes(EquipmentUserStorage::Get().GetEquippedSlots()));
}

double PlayerWorker::GetSpeedBonus() const { return Worker::GetSpeedBonus() + GetWornBonus(PlayerSpeedup); }
double PlayerWorker::GetEquipmentBonusValue() const {
  return Worker::GetEquipmentBonusValue() + GetWornBonus(PlayerCookingSpeedup);
}
bool PlayerWorker::IsInstantCook() const { return IsLucky(InstantlyCookingChance); }
double PlayerWorker::GetRevenueFactor() {
  double factor = Worker::GetRevenueFactor() + GetWornBonus(AdditionalCommission);
  return IsLucky(PerfectDishPlayerChance) ? factor + MakePerfect() : factor;
}
