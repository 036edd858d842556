#include "ui/FaderButton.h"

#include "engine/input/Touchable.h"
#include "ui/BaseWindow.h"

COMPONENT(FaderButton)

// The button that opens the window may be tapped again while it loads.
void FaderButton::OnEnable() { Touchable::Of(Owner()).Rest(); }

void FaderButton::OnCreate() {
  Touchable::Of(Owner()).clicked.Subscribe(this, [this](const Touch&) {
    auto* window = Owner().FindAbove<BaseWindow>();
    if (window && !window->IsHiding() && window->canCloseWindowByEsc()) window->Hide();
  });
}
