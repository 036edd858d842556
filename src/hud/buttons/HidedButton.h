// Hides a part of the HUD, and its room, until the player reaches its feature.
#pragma once
#include "engine/ui/Element.h"
#include "modules/gameplay_components/TutorialUnlockButtonType.h"

class HidedButton : public Component {
 public:
  void HideButton();
  void ShowButton();

  void OnCreate() override;
  void OnDestroy() override;

  Ref<Element> canvasGroup;
  TutorialUnlockButtonType type{};
  bool dontHideOnAwake = false;
  FIELDS(canvasGroup, type, dontHideOnAwake)

 private:
  bool isHidden = false;
};
