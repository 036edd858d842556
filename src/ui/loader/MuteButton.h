#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Picture.h"

// Switches all sound off and on.
class MuteButton : public Component {
 public:
  void OnCreate() override;
  FIELDS(button, icon, mutedIcon, soundIcon)

 private:
  void Click();
  void Show();

  Ref<Button> button;
  Ref<Picture> icon;
  SpriteRef mutedIcon, soundIcon;
  bool _isMuted = false;
};
