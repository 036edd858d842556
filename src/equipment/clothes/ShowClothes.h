#pragma once
#include "app/InformationWindows.h"
#include "hud/HudWindows.h"

// Tells about a garment wherever one is seen.
struct ShowClothes : EquipmentWindows, ClothesInformation {
  void ShowInfo(EquipmentUserDataElement& item) override;
  void ShowEquipment(const EquipmentUserDataElement& item) override;
};
