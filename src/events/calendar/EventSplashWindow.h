#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "ui/GameWindow.h"

// Welcomes the player to an event that he enters for the first time.
class EventSplashWindow : public GameWindow<EventSplashWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }

  WindowType windowType() const override { return WindowType::FullScreen; }

  FIELDS(icon, name, _nameBackground, _buttonText)

 private:
  void PreInit() override;

  Ref<Picture> icon, _nameBackground;
  Ref<Text> name, _buttonText;
};
