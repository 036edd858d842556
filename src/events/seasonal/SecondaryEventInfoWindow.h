#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/events/FillingEvent.h"
#include "ui/GameWindow.h"

// Opens with the first token of a seasonal event: who is there and what to do.
class SecondaryEventInfoWindow : public GameWindow<SecondaryEventInfoWindow> {
 public:
  static Task<> ShowAsync(const SecondaryEventScheduleData& schedule, WindowPriority priority);

  WindowType windowType() const override { return WindowType::WindowMode; }

  FIELDS(icon, title, description, remainingTime, titleImage, backgroundImage)
  OPERATIONS(OpenSecondaryEventWindow)

 private:
  void PreInit() override;
  void ShowTime();
  void OpenSecondaryEventWindow();

  Ref<Picture> icon, titleImage, backgroundImage;
  Ref<Text> title, description, remainingTime;
  std::optional<FillingEvent> event;
};
