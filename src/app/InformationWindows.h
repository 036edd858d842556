#pragma once
#include "engine/base/Upward.h"
#include "ui/messages/InfoWindow.h"

struct EquipmentUserDataElement;
struct ShopSlotData;

// The windows that tell about one thing, the special ones as their features have them. They open at once.
struct InformationWindows : Upward<InformationWindows> {
  virtual void ShowInfo(const InfoWindowArguments& arguments) {
    InfoWindow::ShowAsync(arguments, WindowPriority::FromClick).Forget();
  }
};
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
