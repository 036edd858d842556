#include "comics/StoryComics.h"

#include "level/Manager.h"

COMPONENT(StartComicsWindow)
COMPONENT(SecondComicsWindow)
COMPONENT(Comics3Window)
COMPONENT(Comics4Window)

void StartComicsWindow::OnHide() {
  GameWindow::OnHide();
  if (auto* manager = Manager::Get()) manager->CanSpawnCustomers = true;
}
