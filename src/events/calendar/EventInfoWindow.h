#pragma once
#include "engine/ui/Picture.h"
#include "engine/ui/Text.h"
#include "equipment/rewards/ShopKitSlotElement.h"
#include "game/events/PreviousEvent.h"
#include "ui/EventColours.h"
#include "ui/GameWindow.h"

struct EventScheduleData;

// The event that runs or comes next, with its time; after an event, how it went.
class EventInfoWindow : public GameWindow<EventInfoWindow> {
 public:
  static Task<> ShowAsync(WindowPriority priority) { co_await Open(priority); }
  static Task<> ShowResultsAsync(EventResults results, WindowPriority priority);

  WindowType windowType() const override { return WindowType::WindowMode; }

  FIELDS(defaultState, noEventState, cityImg, cityName, timer, enterBtn, _nameBackground, _startButtonText,
         _resultGO, _resultText, prize, _buttonText, _eventFinishedText, _allQuestsCompletedText,
         _backgroundColorChanger, _startLocale, _continueLocale, _startedTimerLocale, _notStartedTimerLocale,
         _reachLvlLocale, _resultsLocale, _resultsButtonLocale)
  OPERATIONS(OnEnterClick)

 private:
  void PreInit() override;
  void ShowCity(const CityData& city);
  void ShowEvent(const EventScheduleData& event);
  void ShowResults();
  void ShowPrizes();
  Routine<> Timer();
  void OnEnterClick();

  Ref<Element> defaultState, noEventState, enterBtn, _resultGO;
  Ref<ShopKitSlotElement> prize;
  Ref<Picture> cityImg, _nameBackground;
  Ref<Text> cityName, timer, _startButtonText, _resultText, _buttonText, _eventFinishedText,
      _allQuestsCompletedText;
  Ref<BackgroundColorChanger> _backgroundColorChanger;
  int _startLocale = 1025, _continueLocale = 409, _startedTimerLocale = 1, _notStartedTimerLocale = 1,
      _reachLvlLocale = 1, _resultsLocale = 949, _resultsButtonLocale = 749;
  EventResults results;  // of the event that is over; without a city the event to come is shown
};
