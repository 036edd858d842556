#pragma once
#include "engine/ui/Text.h"
#include "ui/GameWindow.h"

// A newer version of the game waits in the store. When it is a must, the window can't be closed.
class UpdateWindow : public GameWindow<UpdateWindow> {
 public:
  static Task<> ShowAsync(bool forceUpdate, WindowPriority priority);

  WindowType windowType() const override { return WindowType::WindowMode; }
  bool canCloseWindowByEsc() const override { return false; }

  FIELDS(_laterButton, _reward)
  OPERATIONS(OnUpdateClicked, OnLaterClicked)

 private:
  void PreInit() override;
  void OnUpdateClicked();
  void OnLaterClicked() { Hide(); }

  Ref<Element> _laterButton;
  Ref<Text> _reward;
  bool _forceUpdate = false;
};
