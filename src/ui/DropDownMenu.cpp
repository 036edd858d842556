#include "ui/DropDownMenu.h"

COMPONENT(DropDownMenu)

void DropDownMenu::Click() {
  isOpened = !isOpened;
  if (isOpened) OnOpen.Raise();
  _animator->SetTrigger(isOpened ? "Open" : "Close");
}
