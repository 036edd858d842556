#pragma once
#include "engine/ui/Text.h"
#include "ui/GameWindow.h"

// Asks before the dish of the day is stopped early.
class CancelDishWindow : public GameWindow<CancelDishWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }
  void StopButtonClicked();
  FIELDS(_next)
  OPERATIONS(StopButtonClicked)

 private:
  void PreInit() override;
  Ref<Text> _next;
};
