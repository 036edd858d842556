#pragma once
#include "app/InformationWindows.h"

// Tells about a garment wherever one is seen.
struct ShowClothes : ClothesInformation {
  void ShowEquipment(const EquipmentUserDataElement& item) override;
  void ShowWorn(EquipmentUserDataElement& item) override;
};
