#include "game/visitors/StaffDataStorage.h"

StaffDataStorage& StaffDataStorage::Get() { return Run::Get<StaffDataStorage>(); }

double StaffDataStorage::GetBonus(EquipmentBonusTypes type) const {
  auto found = std::ranges::find(Bonuses(), type, &StaffBonus::bonus);
  return found == Bonuses().end() ? 0 : found->value;
}
