#include "game/clothes/EquipmentStorage.h"

EquipmentStorage& EquipmentStorage::Get() { return Run::Get<EquipmentStorage>(); }

void EquipmentData::OnDeSerealized() {
  const std::string folder = "EquipIcons/";
  for (auto& icon : icons) {
    if (!icon.starts_with(folder)) icon = folder + icon + ".png";
  }
}

std::vector<int> EquipmentStorage::GetNewDropPool() const {
  std::vector<int> pool;
  for (auto& equipment : items) {
    if (!equipment.cantDropFromChest) pool.push_back(equipment.id);
  }
  return pool;
}
