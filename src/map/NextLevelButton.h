// Shows where the player is, such as 2-1, and opens the map. Its badge says that the restaurant is complete.
#pragma once
#include "engine/objects/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

class NextLevelButton : public Component, public Published<NextLevelButton> {
 public:
  using Published<NextLevelButton>::Get;

  void OnGoNextLevelClick();
  void StartWait();  // takes no taps for a second
  void LevelChanged();

  void OnCreate() override;
  void OnEnable() override { StartRoutine(ShowPin()); }

  FIELDS(pin, _button, _levelText)
  OPERATIONS(OnGoNextLevelClick)

 private:
  Routine<> ShowPin();

  Ref<Element> pin, _button;
  Ref<Text> _levelText;
};
