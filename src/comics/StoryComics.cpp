#include "comics/StoryComics.h"

#include "level/Manager.h"
#include "sound/SoundsManager.h"

COMPONENT(StartComicsWindow)
COMPONENT(SecondComicsWindow)
COMPONENT(Comics3Window)
COMPONENT(Comics4Window)

void StartComicsWindow::OnHide() {
  GameWindow::OnHide();
  if (auto* manager = Manager::Get()) manager->CanSpawnCustomers = true;
}

void SecondComicsWindow::PreInit() {
  GameWindow::PreInit();
  SoundsManager::Get().DisableFxSounds();
}

void SecondComicsWindow::OnHide() {
  GameWindow::OnHide();
  SoundsManager::Get().EnableFxSounds();
}
