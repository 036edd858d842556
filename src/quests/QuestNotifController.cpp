#include "quests/QuestNotifController.h"

#include "engine/tasks/Loop.h"
#include "ui/WindowController.h"

COMPONENT(QuestNotifController)

void QuestNotifController::ShowNotif(SpriteRef sprite, const std::string& text) {
  if (!WindowController::Get().AnyWindowOfTypeIsOpened(WindowType::FullScreen)) return;
  icon->SetSprite(std::move(sprite));
  description->SetText(text);
  StopRoutines();
  Owner().SetActive(true);
  StartRoutine(WaitHide());
}

Routine<> QuestNotifController::WaitHide() {
  co_await Seconds(3);
  Owner().SetActive(false);
}
