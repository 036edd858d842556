// Asks once whether the game may remind the player, and pays for the answer, whatever it is.
#pragma once
#include "ui/GameWindow.h"

class TurnOnNotificationWindow : public GameWindow<TurnOnNotificationWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority);  // not to whom the system has asked already

  WindowType windowType() const override { return WindowType::WindowMode; }

  OPERATIONS(TurnOn)

 private:
  static constexpr int HARD_REWARD = 5;
  void TurnOn() { AskSystem().Forget(); }
  Task<> AskSystem();
};
