#include "ui/FaderButton.h"

#include "engine/input/Touchable.h"
#include "ui/BaseWindow.h"

COMPONENT(FaderButton)

void FaderButton::OnCreate() {
  Touchable::Of(Owner()).clicked.Subscribe(this, [this](const Touch&) {
    auto* window = Owner().FindAbove<BaseWindow>();
    if (window && !window->IsHiding() && window->canCloseWindowByEsc()) window->Hide();
  });
}
