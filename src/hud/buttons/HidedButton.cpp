#include "hud/buttons/HidedButton.h"

#include "hud/buttons/LockedButtonController.h"

COMPONENT(HidedButton)

void HidedButton::OnCreate() {
  auto& controller = LockedButtonController::Get();
  controller.RegisterButton(type, *this);
  if (!dontHideOnAwake && !controller.IsButtonsUnlocked(type)) HideButton();
}
void HidedButton::OnDestroy() { LockedButtonController::Get().UnRegisterButton(type, *this); }

// Out of the flow its neighbours close up.
void HidedButton::HideButton() {
  if (!canvasGroup || std::exchange(isHidden, true)) return;
  canvasGroup->alpha = 0;
  canvasGroup->isTouchable = false;
  canvasGroup->ChangeLayout().isAnchored = true;
}
void HidedButton::ShowButton() {
  if (!canvasGroup || !std::exchange(isHidden, false)) return;
  canvasGroup->alpha = 1;
  canvasGroup->isTouchable = true;
  canvasGroup->ChangeLayout().isAnchored = false;
}
