#pragma once
#include "engine/base/Upward.h"

struct EquipmentUserDataElement;
struct ShopSlotData;

// The windows that tell about one thing, as their features have them. They open at once.
struct SkinInformation : Upward<SkinInformation> {
  virtual void ShowSkin(int /*skinId*/) {}
};
struct ClothesInformation : Upward<ClothesInformation> {
  virtual void ShowEquipment(const EquipmentUserDataElement&) {}
  virtual void ShowWorn(EquipmentUserDataElement&) {}  // the player's own, which he can change there
};
struct ChestInformation : Upward<ChestInformation> {
  virtual void ShowChestPreview(int /*chestId*/, bool /*replaceChestIfNeeded*/, const ShopSlotData*) {}
};
