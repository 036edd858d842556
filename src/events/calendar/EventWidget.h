#pragma once
#include "engine/objects/Scene.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "hud/buttons/LockedButton.h"

struct CityData;

// The HUD's button of the main event: how long it runs, or when the next one begins. In the event it leads
// home.
class EventWidget : public Component, public Published<EventWidget> {
 public:
  void Click();

  void OnCreate() override;

  FIELDS(timer, timerGO, waitEndColor, waitNextColor, _myLockedButton, _icon, _pin)
  OPERATIONS(Click)

 private:
  void Refresh();
  void ShowTime();
  void ShowCity();

  Ref<Text> timer;
  Ref<Element> timerGO, _pin;
  Colour waitEndColor, waitNextColor;
  Ref<LockedButton> _myLockedButton;
  Ref<Picture> _icon;              // of the event's city; none on the way home
  const CityData* city = nullptr;  // whose icon is shown
};
