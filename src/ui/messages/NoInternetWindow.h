#pragma once
#include "ui/GameWindow.h"

// The connection is gone. It stays over all other windows, and out of the tutorial's way.
class NoInternetWindow : public GameWindow<NoInternetWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority);
  static bool CanShowWindow() { return !TutorialHole::Get().IsTutorialHoleCut(); }

  WindowType windowType() const override { return WindowType::WindowMode; }

 private:
  void PreInit() override;
  Routine<> StayOnTop();
};
