#pragma once
#include "ui/GameWindow.h"

// Asks a new player to accept the terms of use. Who declines leaves the game and is asked again.
class LicenseWindow : public GameWindow<LicenseWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority);

  WindowType windowType() const override { return WindowType::WindowMode; }
  bool canCloseWindowByEsc() const override { return false; }

  OPERATIONS(OnLicense, OnAcceptButtonClick, OnRejectButtonClick)

 private:
  void OnLicense();
  void OnAcceptButtonClick();
  void OnRejectButtonClick();
};
