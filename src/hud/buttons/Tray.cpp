#include "hud/buttons/Tray.h"

#include "app/Ticker.h"
#include "engine/animation/Animator.h"
#include "engine/input/Touches.h"
#include "engine/ui/FindElements.h"
#include "engine/ui/ScreenRoot.h"
#include "hud/buttons/LockedButton.h"
#include "hud/buttons/ShowBadge.h"
#include "ui/WindowController.h"

COMPONENT(Tray)

void Tray::OnCreate() {
  content->SetActive(true);
  Show(false);
  Ticker::OnTick().Subscribe(this, [this] { Refresh(); });
  WindowController::Get().OnWindowOpened.Subscribe(this, [this](BaseWindow&) {
    if (isOpen) Click();
  });
  Touches::Get().changed.Subscribe(this, [this](const Touch& touch) {
    if (!isOpen || touch.phase != Touch::Began) return;
    auto& button = ElementOf(*this);
    if (!button.FindTouched(touch.position * (1 / ScreenRoot::Get().PixelsPerUnit()))) Click();
  });
}

void Tray::Click() {
  isOpen = !isOpen;
  if (isOpen) Show(true);
  Animator::Of(*content).SetTrigger(isOpen ? "TrayOpen" : "TrayClose");
}

// The animation has the content's own alpha.
void Tray::Show(bool isShown) {
  content->isTouchable = isShown;
  for (auto* bubble : content->Children()) static_cast<Element*>(bubble)->alpha = isShown ? 1 : 0;
}

static bool CanBeUsed(SceneObject* button) {
  auto* lock = button->Find<LockedButton>();
  return button->IsActive() && (!lock || lock->IsUnlockedOrUnlocking());
}

void Tray::Refresh() {
  auto& buttons = content->Children().front()->Children();
  Owner().SetActive(std::ranges::any_of(buttons, CanBeUsed));
  auto badges = FindElements(*content, "_pin");
  ShowBadge(*pin, std::ranges::any_of(badges, &Element::IsActiveInTree));
}
