#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "game/events/FillingEvent.h"
#include "game/events/SecondaryEventWindows.h"

// The HUD's button of a seasonal event: how many tokens the player has, and how long it stays open. Tokens
// that still fly here are his already, but not counted yet.
class SecondaryEventEnterButton : public Component, public SecondaryEventWindows {
 public:
  void Init(const SecondaryEventScheduleData& schedule);
  void Refresh();
  void Click();

  void OnCreate() override;

  FIELDS(_icons, backgroundImage, tokenIcon, tokenContainerImage, _timer, tokenCount, pin)
  OPERATIONS(Click)

 private:
  void ShowSecondaryEventInfo(const SecondaryEventScheduleData& schedule) override;
  void LetTokensFly(int count, Vector2 from) override;

  Ref<Picture> _icons, backgroundImage, tokenIcon, tokenContainerImage;
  Ref<Text> _timer, tokenCount;
  Ref<Element> pin;
  std::optional<FillingEvent> event;
  int _foodWithholdCount = 0;
};

// Shows the button while there is an event to enter, and follows the calendar from one to the next.
class SecondaryEventsButtonsController : public Component {
 public:
  void OnCreate() override;

  FIELDS(_buttons)

 private:
  void Refresh();
  Ref<SecondaryEventEnterButton> _buttons;
};
