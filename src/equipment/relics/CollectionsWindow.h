#pragma once
#include "hud/buttons/LockedButton.h"
#include "ui/GameWindow.h"

// Albums. All that it shows stands in its template.
class CollectionsWindow : public GameWindow<CollectionsWindow> {
 public:
  static Task<> Show(WindowPriority priority) { co_await Open(priority); }
  WindowType windowType() const override { return WindowType::FullScreen; }
};

class CollectionsButton : public Component {
 public:
  void OnClick() {
    if (myLockedButton->TryClick()) CollectionsWindow::Show(WindowPriority::FromClick).Forget();
  }
  FIELDS(myLockedButton)
  OPERATIONS(OnClick)

 private:
  Ref<LockedButton> myLockedButton;
};
