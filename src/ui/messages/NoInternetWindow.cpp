#include "ui/messages/NoInternetWindow.h"

#include "engine/tasks/Loop.h"

COMPONENT(NoInternetWindow)

Task<> NoInternetWindow::ShowAsync(WindowPriority priority) {
  if (CanShowWindow()) co_await Open(priority);
}

void NoInternetWindow::PreInit() {
  GameWindow::PreInit();
  StartRoutine(StayOnTop());
}

Routine<> NoInternetWindow::StayOnTop() {
  for (;; co_await Seconds(0.5)) {
    if (!CanShowWindow()) co_return ForceHide();
    Owner().BringToFront();
  }
}
