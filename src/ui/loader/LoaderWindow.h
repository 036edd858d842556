// Covers the game while it can't be played. Whoever needs it shows it with his reason, and then releases it;
// it goes when no reason is left.
#pragma once
#include "ui/GameWindow.h"

enum class ELoaderAppearanceReason { None = 0, NoInternet = 1, LoadLevel = 2, AppNotFocus = 4, Account = 8 };

class LoaderWindow : public GameWindow<LoaderWindow> {
 public:
  static void Show(ELoaderAppearanceReason reason, WindowPriority priority = WindowPriority::FromClick);
  static void Release(ELoaderAppearanceReason reason);
  static void SetConnectingActive(bool isActive);  // its notice that the backend is slow

  void Hide() override;

  WindowType windowType() const override { return WindowType::FullScreen; }
  bool canCloseWindowByEsc() const override { return false; }

  FIELDS(connectingGO, copyUidButton, muteButton)

 private:
  bool SoundsWhenOpening() const override { return false; }
  bool SoundsWhenClosing() const override { return false; }

  Ref<Element> connectingGO, copyUidButton, muteButton;
  int _currentReason = 0;
};
