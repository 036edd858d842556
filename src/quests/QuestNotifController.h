// Tells that a quest is done while a window covers the quests.
#pragma once
#include "engine/objects/Scene.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"

class QuestNotifController : public Component, public Published<QuestNotifController> {
 public:
  void ShowNotif(SpriteRef sprite, const std::string& text);

  void OnCreate() override { Owner().SetActive(false); }

  FIELDS(icon, description)

 private:
  Routine<> WaitHide();

  Ref<Picture> icon;
  Ref<Text> description;
};
