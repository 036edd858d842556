// Windows about one uniform.
#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/skins/StaffSkinsStorage.h"
#include "ui/GameWindow.h"

// The player has just won or bought it.
class SkinReceivedWindow : public GameWindow<SkinReceivedWindow> {
 public:
  static Task<> ShowAsync(int skinId, WindowPriority priority);

  WindowType windowType() const override { return WindowType::WindowMode; }
  Element& GetOkButton() const { return *okButtonRectTransform; }  // for the tutorial

  FIELDS(_skinIcon, _receivedText, okButtonRectTransform)

 private:
  void PreInit() override;

  Ref<Picture> _skinIcon;
  Ref<Text> _receivedText;
  Ref<Element> okButtonRectTransform;
  const StaffSkinData* _skinData = nullptr;
};

// What it is, and what it brings.
class SkinInfoWindow : public GameWindow<SkinInfoWindow> {
 public:
  static Task<> ShowAsync(int skinId, WindowPriority priority);

  WindowType windowType() const override { return WindowType::WindowMode; }
  FIELDS(iconImage, nameText, descriptionText, bonusText)

 private:
  void PreInit() override;

  Ref<Picture> iconImage;
  Ref<Text> nameText, descriptionText, bonusText;
  const StaffSkinData* _skinData = nullptr;
};
