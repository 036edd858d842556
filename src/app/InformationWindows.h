#pragma once
#include <string>

#include "data/neighbours/Upward.h"
#include "engine/content/Sprite.h"

struct EquipmentUserDataElement;
struct ShopSlotData;

// What the general information window shows: a row of the info table. What is set here takes the place of the
// row's own; the texts go into its name and description.
struct InfoWindowArguments {
  int infoId = 0;
  int nameOverride = 0;
  int descriptionOverride = 0;
  std::string iconOverride = {};
  SpriteRef iconOverrideSprite = {};
  std::string text1 = {};
  std::string text2 = {};
};

// The windows that tell about one thing. They open at once.
struct InformationWindows : Upward<InformationWindows> {
  virtual void ShowInfo(const InfoWindowArguments&) {}
  virtual void ShowChestPreview(int /*chestId*/, bool /*replaceChestIfNeeded*/, const ShopSlotData*) {}
  virtual void ShowEquipment(const EquipmentUserDataElement&) {}
  virtual void ShowSkin(int /*skinId*/) {}
  virtual void ShowManager(int /*managerId*/) {}
};
