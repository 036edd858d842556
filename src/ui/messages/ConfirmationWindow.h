#pragma once
#include "engine/ui/Text.h"
#include "ui/GameWindow.h"

// A question; closing it says no.
class ConfirmationWindow : public GameWindow<ConfirmationWindow> {
 public:
  static Task<> ShowAsync(int confirmInfoLocalizationKey, std::function<void()> onConfirm,
                          WindowPriority priority);
  FIELDS(infoText, yesButton)

 private:
  void PreInit() override;

  Ref<Text> infoText;
  Ref<Button> yesButton;
  int _confirmInfoLocalizationKey = 0;
  std::function<void()> _onConfirm;
};
