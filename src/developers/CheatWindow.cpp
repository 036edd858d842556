#include "developers/CheatWindow.h"

COMPONENT(CheatButton)
COMPONENT(CheatWindow)
COMPONENT(CheatPanel)

void CheatButton::OnCreate() {
#ifdef NDEBUG
  Owner().SetActive(false);
#endif
}

void CheatButton::Click() { CheatWindow::Show(WindowPriority::FromClick); }
